import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs'
import { join } from 'node:path'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import type { Settings } from '../../rules/settings'
import { type Call, type Endpoints, forAnyone, Refusal } from './endpoint'
import type { World } from './world'

const largest = 10

/** Pictures by the bytes that they begin with; a name or a type that was sent proves nothing. */
const kinds = [
  { ending: 'jpg', type: 'image/jpeg', beginning: /^\xff\xd8\xff/ },
  { ending: 'png', type: 'image/png', beginning: /^\x89PNG\r\n/ },
  { ending: 'gif', type: 'image/gif', beginning: /^GIF8/ },
  { ending: 'webp', type: 'image/webp', beginning: /^RIFF[^]{4}WEBP/ },
]

/** The pictures that users send: they lie beside the data file, and are served again from there. */
export function uploads(settings: Settings, { chance }: World): Hono {
  const service = new Hono()
  const refuse = (message: string) => Response.json({ isSucess: false, message })
  const limit = bodyLimit({
    maxSize: largest * 1024 * 1024,
    onError: () => refuse(`图片不能超过${largest}MB`),
  })

  service.post('/api/app/uploadpic.php', limit, async ({ req, json }) => {
    const form = await req.formData().catch(() => undefined)
    const file = form?.get('file')
    if (!(file instanceof File)) return refuse('没有收到图片')
    const content = Buffer.from(await file.arrayBuffer())
    const kind = kinds.find(({ beginning }) => beginning.test(content.toString('latin1', 0, 16)))
    if (!kind) return refuse('只能上传JPG、PNG、GIF或WebP图片')

    const name = `${chance.hex(16)}.${kind.ending}`
    mkdirSync(folder(settings), { recursive: true })
    writeFileSync(join(folder(settings), name), content)
    return json({ isSucess: true, message: '上传成功', saveto: `/uploads/${name}` })
  })

  service.get('/uploads/:name', ({ req, body, notFound }) => {
    const file = findUpload(req.path, settings)
    if (!file) return notFound()
    const { type } = kinds.find(({ ending }) => file.endsWith(ending))!
    const headers = { 'Content-Type': type, 'Cache-Control': 'max-age=31536000, immutable' }
    return body(readFileSync(file), 200, headers)
  })
  return service
}

export const pictureChecks: Endpoints = {
  /** The operator has pictures looked at; here any that was uploaded passes. */
  'weapp/imgseccheck': forAnyone(({ need, settings }) => {
    if (!findUpload(need('media'), settings)) throw new Refusal('图片不存在，请重新上传')
    return { data: { errcode: 0, errmsg: 'ok' } }
  }),
}

function folder({ dataFile }: Settings): string {
  return `${dataFile.replace(/\.json$/, '')}-pictures`
}

/** Whether a picture is one that the service keeps or draws: others may change, or look back at who sees them. */
export function isOwnPicture(address: string, settings: Settings): boolean {
  return isDrawn(address, settings) || findUpload(address, settings) !== undefined
}

/** Reads an address as a browser does, which takes "%2e%2e" for a step up. */
function isDrawn(address: string, { pictureBase }: Settings): boolean {
  // stands for this server, under a name that leads nowhere
  const here = 'http://here.invalid'
  if (!URL.canParse(address, here)) return false
  const { origin, pathname } = new URL(address, here)
  const base = new URL(`${pictureBase}/`, here)
  return origin === base.origin && pathname.startsWith(base.pathname)
}

/** The file behind an address that an upload was given. */
export function findUpload(address: string, settings: Settings): string | undefined {
  const [, name] = /^\/uploads\/([0-9a-f]{32}\.\w+)$/.exec(address) ?? []
  const file = name && join(folder(settings), name)
  return file && existsSync(file) ? file : undefined
}

/**
 * Deletes the pictures that nothing shows any more, once the running change is kept, such as the
 * deletion of an account.
 */
export function dropPictures({ store, settings, now }: Call): void {
  const before = store.text()
  void Promise.resolve()
    .then(() => {
      const after = store.text()
      const names = existsSync(folder(settings)) ? readdirSync(folder(settings)) : []
      for (const name of names.filter((one) => !after.includes(one))) {
        const file = join(folder(settings), name)
        // what nothing has shown yet may stand in a form that is open
        const isOld = statSync(file).mtimeMs < now - 24 * 3600_000
        if (isOld || before.includes(name)) rmSync(file)
      }
    })
    .catch(console.error)
}
