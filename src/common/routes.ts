import { pageEntry, type Route } from './page-table'
import { address, environment, MD5 } from './request'
import { globalState } from './state'
import { user } from './user'
import { emit } from '@/platform/events'
import * as pages from '@/platform/pages'
import { request } from '@/platform/request'

declare module '@/platform/events' {
  interface AppEvents {
    /** the home tab shows its charity section … */
    entPosition: true
    /** … or its middle */
    indexScroll: true
  }
}

/**
 * Opens a page of the app with its values; the page gets them as they are. A tab comes to the
 * front.
 */
export function open(route: Route, query?: pages.Query): Promise<void> {
  return pages.open(route, query)
}

/** Opens a page in the place of the one on screen. */
export function redirect(route: Route, query?: pages.Query): Promise<void> {
  return pages.redirect(route, query)
}

/** Runs what only a user can do; a guest gets the login page in its place. */
export function asUser(run: () => unknown): void {
  if (user.value) run()
  else void open('/pages/login/login')
}

/** Opens a route that came as text, with its query. */
export function navt(text: string): void {
  const { route, query } = pages.readRoute(text)
  void pages.open(route, query)
}

export function index(): void {
  void pages.switchTab('/pages/index/index')
}

/** The home tab at its charity section. One that isn't open yet reads in `to` where it is wanted. */
export function goIndex(): void {
  emit('entPosition', true)
  void pages.switchTab('/pages/index/index', { to: 'charity' })
}

/** The home tab, scrolled to its middle. */
export function goMiddle(): void {
  emit('indexScroll', true)
  void pages.switchTab('/pages/index/index', { to: 'middle' })
}

/** The records tab. */
export function jilu(): void {
  void pages.switchTab('/pages/jilu/jilu')
}

/** The user's pickups on that tab, whatever it showed last: 0 all, 3 the finished ones. */
export function openPickups(part = 0): void {
  Object.assign(globalState, { jilutype: 0, jilushow: part })
  jilu()
}

/** The personal centre. */
export function my(): void {
  void pages.switchTab('/pages/my/my')
}

/** The community; `tab` counts when it opens for the first time. */
export function quanzi(tab: string | number = 0): void {
  void pages.switchTab('/pages/quanzi/quanzi', { tab: String(tab) })
}

export function mall(): void {
  void open('/pages/mall/mall')
}

/** The customer-service centre. */
export function kefu(): void {
  void open('/pages/question/question')
}

/** Opens a web page inside the app. */
export function urlclick(webAddress: string, titleColor = ''): void {
  openWebPage('/pages/url/url', webAddress, titleColor)
}

/** Opens a web page that gets the user's name, after a login where there was none. */
export function urlzx(webAddress: string, titleColor = ''): void {
  openWebPage('/pages/urlzx/urlzx', webAddress, titleColor)
}

/** Whether an address that came as data may be shown or opened. */
export function isWebAddress(text: string): boolean {
  return /^https?:\/\//i.test(text) && URL.canParse(text)
}

/** A plain address keeps its own query; one that came encoded is decoded by the page's opening. */
function openWebPage(route: Route, webAddress: string, titleColor: string): void {
  if (isWebAddress(webAddress)) void open(route, { urlid: webAddress, titleColor })
  else navt(`${route}?urlid=${webAddress}&titleColor=${titleColor}`)
}

/** Opens what came as data: a web page, a page of the app, or nothing. */
export function openLink(link: string): void {
  if (isWebAddress(link)) urlclick(link)
  else if (pageEntry(pages.readRoute(link).route)) navt(link)
}

/** Tells the service that an advertisement was tapped. */
export function adclick(adid: string): void {
  const values = { action: 'click', adid, appkey: globalState.appkey, merchant_id: 1 }
  const query = `action=click&adid=${adid}&appkey=${globalState.appkey}&merchant_id=1`
  request({ url: `${address('ad')}${query}&sign=${MD5(values)}`, header: environment() }).catch(
    (failure: unknown) => console.debug('the tap of an advertisement was not reported', failure),
  )
}

const tabNames: Record<string, Route> = {
  home1: '/pages/index/index',
  home2: '/pages/quanzi/quanzi',
  home3: '/pages/yuyue/yuyue',
  home4: '/pages/jilu/jilu',
  home5: '/pages/my/my',
}

/**
 * The command by which advertisements, messages, deep links and the service's tiles move the user.
 * `fun` names it and `path` its target; where `fun` is no command, the path alone decides.
 */
export function trans(fun: string, path = '', tab = '', titleColor = '', adid = ''): void {
  console.debug('trans', { fun, path, tab, titleColor, adid })
  if (adid && fun) adclick(adid)
  const commands: Record<string, () => void> = {
    navt: () => navt(path),
    route: () => navt(path),
    urlclick: () => urlclick(path, titleColor),
    urlzx: () => urlzx(path),
    index,
    jilu,
    my,
    mall,
    quanzi: () => quanzi(tab),
  }
  if (Object.hasOwn(commands, fun)) commands[fun]()
  else if (Object.hasOwn(tabNames, path)) navt(tabNames[path])
  else navt(modernPath(path))
}

/**
 * The service's content still names pages as an earlier app did; this gives today's route, or the
 * empty text where there is none.
 */
export function modernPath(path: string): string {
  let route = path
  if (/^(allever|allWin)/.test(route)) route = /["'|](.*?)["'|]/s.exec(route)?.[1] ?? ''
  route = route.replace(/^widget:\/\/html/, '/pages')
  if (route.startsWith('good')) route = `/pages/good/good?itemid=${route.replace(/\D/g, '')}`
  if (route.startsWith('gjzdraw')) route = '/pages/gjzdraw/gjzdraw'
  route = route.replace(/^(\.+\/)+/, '/pages/').replace(/_(win|frm)$/, '')

  const segments = route.match(/\/\w+/g) ?? []
  const [first, second, third] = segments
  if (segments.length < 2) return segments.join('')
  if (segments.length === 2) return first + second + second
  if (second === third) return route
  return [first, third, ...segments.slice(2)].join('')
}
