/*
 * Builds the web service around one store: app calls, payments, pictures, web pages and map tiles.
 * Hono tries handlers in the order in which they are registered, so that order is part of the
 * behaviour: protection comes first, uploads before the size limit, and narrow picture paths
 * before wide ones. App calls go through `answerCall`, which makes envelopes of its failures;
 * other routes that touch the data use `change`, and what they throw ends in `onError`.
 */
import { type Context, Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { version } from '../package.json'
import type { Settings } from '../rules/settings'
import { answerCall, change } from './api'
import { areas } from './areas'
import { drawAvatar } from './core/avatars'
import { identify, onelogin } from './account/carrier'
import { Refusal } from './core/endpoint'
import { drawTile } from './core/map'
import { passOn } from './core/operator'
import { payTrade } from './ledger/payments'
import { drawPicture } from './core/pictures'
import { protect } from './core/protection'
import { readModel } from './eco/models'
import { profileOf } from './community/profiles'
import { regions } from './core/regions'
import { Store } from './core/store'
import { uploads } from './core/uploads'
import { webForms } from './core/webForms'
import { dress, readWebPage } from './core/webPages'
import { machine } from './core/world'

/** Everything that the app asks for beside its own files. */
export const servicePaths =
  /^\/(operator|operator-pictures|api|member|web|mobile|ad|file|pictures|uploads|carrier|map|alipay|weixin|version|cache)(\/|$|\?)/

/**
 * Where two areas draw the same name, the later one in `areas` wins; areas without drawings are
 * skipped.
 */
const drawings = Object.assign({}, ...areas.map((area) => area.drawings))

/**
 * Tests hand in a `world` with a clock of their own.
 */
export function createService(settings: Settings, world = machine): Hono {
  const service = new Hono()
  const store = new Store(settings.dataFile, world, settings)
  const webPages = new Map(areas.flatMap((area) => Object.entries(area.webPages ?? {})))

  service.use(protect)
  // Without an operator's address these routes don't exist. With one, any path may be fetched, but
  // posting is limited to the app's calls.
  if (settings.apiBase) {
    const pass = ({ req }: Context) => passOn(settings.apiBase, req.raw)
    service.get('/operator/*', pass).post('/operator/api/app/:file', pass)
  }
  // The base may also be a mere path such as `/pictures`, which `canParse` turns down; there is no
  // other host to ask then.
  if (URL.canParse(settings.pictureBase)) {
    service.get('/operator-pictures/*', ({ req }) =>
      // the address alone: what proves a login is none of that host's business
      passOn(settings.pictureBase, new Request(req.url)),
    )
  }
  // first, since pictures may be larger than other calls
  service.route('/', uploads(settings, world))
  const tooLarge = { isSucess: false, message: '内容太大，请求没有被接受' }
  // 1024 * 1024 bytes are 1 MiB. The limit covers the routes registered below it; uploads have
  // been answered before it is reached.
  service.use(bodyLimit({ maxSize: 1024 * 1024, onError: (call) => call.json(tooLarge) }))
  service.all('/api/app/:file', async ({ req, json, body }) => {
    // `member.php` becomes `member`, the first half of an endpoint name such as `member/login`.
    const php = req.param('file').replace(/\.php$/, '')
    const answer = await answerCall(php, req.raw, { store, settings })
    if (!answer.picture) return json(answer)
    return body(answer.picture, 200, { 'Content-Type': 'image/svg+xml' })
  })

  /** the one endpoint that lies apart from the others */
  service.get('/member/zhengshu.php', async ({ req, json }) =>
    json(await answerCall('zhengshu', req.raw, { store, settings })),
  )
  service.get('/api/avatar/show.php', ({ req, body, redirect }) => {
    const username = req.query('username') ?? ''
    const own = profileOf(store, username)?.avatar
    // A temporary redirect (302), so a picture that is replaced later is found at its new address.
    if (own) return redirect(own)
    const isOperator = username === settings.officialAccount
    return body(drawAvatar(username, isOperator ? 'heron' : undefined), 200, {
      'Content-Type': 'image/svg+xml',
      // a picture that its owner uploads takes this one's place
      'Cache-Control': 'max-age=60',
    })
  })

  service.post('/carrier/identify', ({ json }) =>
    json(identify(settings.phoneNumber, world.chance)),
  )
  service.post('/carrier/onelogin', async ({ req, json }) => json(onelogin(await req.json())))
  service.post('/alipay/pay', async ({ req, json }) => {
    const orderInfo = await req.text()
    // Inside `change`, so a payment that fails half way leaves nothing behind.
    return json(change({ store, settings }, (call) => payTrade(call, orderInfo)))
  })

  /** WeChat tells that its user has accepted a transfer */
  service.post('/weixin/transfer', async ({ req, json }) => {
    const id = new URLSearchParams(await req.text()).get('transfer') ?? ''
    change({ store, settings }, (call) => {
      // `some` stops at the first area that knows the id, so at most one area books the transfer.
      const isKnown = call.areas.some((area) => area.onTransfer?.(id, call))
      // Thrown inside the change, which undoes whatever an area may have done before; the caller
      // gets a 400 from `onError`.
      if (!isKnown) throw new Refusal('nobody knows the transfer')
    })
    return json({})
  })

  // Serves two routes: `/pictures/ad/my.png` and `/ad/my.png` both arrive with the path
  // `ad/my.png`. Text is SVG, anything else is sent as PNG.
  const showPicture = ({ req, body }: Context) => {
    const picture = drawPicture(req.param('path') ?? '', drawings)
    return body(picture, 200, {
      'Content-Type': typeof picture === 'string' ? 'image/svg+xml' : 'image/png',
      'Cache-Control': 'max-age=86400',
    })
  }
  // Has to stay above the general picture route, which would take this path as well.
  service.get('/pictures/image/app/nft/:name/mode.glb', ({ req, body, notFound }) => {
    const model = readModel(req.param('name'))
    return model ? body(model, 200, { 'Content-Type': 'model/gltf-binary' }) : notFound()
  })
  service.get('/pictures/:path{.+}', showPicture)
  service.get('/:path{ad/.+}', showPicture)
  service.route('/', webForms(store, settings))
  for (const path of ['/web/*', '/mobile/*']) {
    service.get(path, ({ req, html }) => {
      // `/web` is cut off and `/mobile` kept, so `/web/mobile/h5/rule.html` and
      // `/mobile/h5/rule.html` show the same page.
      const name = req.path.replace(/^\/web/, '')
      const write = webPages.get(name)
      if (write) {
        // Writing a page counts as a change, since it may touch the data. The empty token means
        // that the page knows no logged-in user.
        return html(
          change({ store, settings }, (call) => dress(`${write(call)}`), {
            fields: req.query(),
            token: '',
          }),
        )
      }
      // A page that isn't found still has a text to show, with status 404.
      const page = readWebPage(name)
      return html(page.text, page.isFound ? 200 : 404)
    })
  }
  service.get('/map/:z/:x/:file', ({ req, body, notFound }) => {
    // `parseInt` stops at the dot, so `13395.svg` gives row 13395.
    const [zoom, column, row] = ['z', 'x', 'file'].map((name) => Number.parseInt(req.param(name)!))
    const tile = drawTile(zoom, column, row)
    if (!tile) return notFound()
    return body(tile, 200, {
      'Content-Type': 'image/svg+xml',
      'Cache-Control': 'max-age=86400',
    })
  })
  service.get('/file/script/minicitykvt.js', ({ json }) => json(regions))
  service.get('/version', ({ text }) => text(version))
  // The quotes are part of the header's value; without them browsers ignore it. It has them drop
  // what they have cached from this origin.
  service.post('/cache/clear', ({ body }) => body(null, 204, { 'Clear-Site-Data': '"cache"' }))

  // Failures outside `answerCall` arrive here. A refusal is expected and isn't logged, but it gets
  // the same general text.
  service.onError((failure, { json }) => {
    if (!(failure instanceof Refusal)) console.error(failure)
    return json({ isSucess: false, message: '服务出了点问题，请稍后再试' }, 400)
  })
  return service
}
