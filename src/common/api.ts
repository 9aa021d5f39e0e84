import { askService } from './askService'
import { isWebAddress } from './routes'
import { globalState } from './state'
import { user } from './user'
import { signed } from './who'
import { tell } from '@/platform/dialogs'
import { addressBelow, settings } from '@/platform/settings'
import { type Card, missingApp, share } from '@/platform/share'
import { reportUsage } from '@/platform/usage'

const defaultTitle = '我通过青鹭鸟助力了旧衣服'
const defaultSummary = '青鹭鸟-旧衣服环保助力 二手衣服上门回收一站式服务平台'
const defaultImage = '/static/image/share/minishare.jpg'

/**
 * Shares with a WeChat chat, with Weibo ("sinaweibo") or the app's own download page ("h5"). A
 * target may also be a page of the app ("pages/…"), shared as a card, or a web address. Cards show
 * their own picture only when `ownImage` is 1. Tells whether the share went out.
 */
export async function myShare(
  target = 'weixin',
  title = defaultTitle,
  summary = defaultSummary,
  image = defaultImage,
  cardType = 0,
  ownImage = 0,
): Promise<boolean> {
  const isTarget = target.startsWith('pages') || target.startsWith('http')
  const provider = isTarget ? 'weixin' : target
  if (await isMissing(provider)) return false
  const text = { title, summary }
  const download = { ...text, image, address: downloadPage() }
  if (provider === 'sinaweibo') return share('sinaweibo', 'chat', download)
  if (provider === 'h5') return share('weixin', 'chat', download)
  if (provider !== 'weixin') return false
  if (isWebAddress(target)) return share('weixin', 'chat', { ...text, image, address: target })
  const cardImage = ownImage === 1 ? image : defaultImage
  return share('weixin', 'chat', { ...text, image: cardImage, ...card(target, cardType) })
}

/** Shares with the user's WeChat moments: a page of the app as a card, all else as a web address. */
export async function myTimeline(
  target = 'weixin',
  title = defaultTitle,
  summary = defaultSummary,
  image = defaultImage,
  cardType = 0,
): Promise<boolean> {
  if (await isMissing('weixin')) return false
  const place = target.startsWith('pages') ? card(target, cardType) : { address: target }
  return share('weixin', 'moments', { title, summary, image, ...place })
}

/** Counts something for the platform's usage statistics. */
export function report(name: string, value: string | number = ''): void {
  reportUsage(name, String(value))
}

/** Counts a view of a help article. */
export function docBrowse(itemid: string | number = ''): void {
  if (itemid) void askService('brand/show', { itemid }, { refusal: false, anywhere: true })
}

/** Counts something at the service: names joined by commas, and what they belong to. */
export function pointReport(names: string, id: string | number = ''): void {
  const point = { point_channel: names, id, oaid: globalState.oaid }
  const request = { ...signed('username', 'app'), ...point }
  void askService('point/point', request, { refusal: false, anywhere: true }).then((reply) =>
    console.debug('埋点上报', reply),
  )
}

/** A card leads a friend to the app's home page, with the sharer as inviter, or to a page named. */
function card(target: string, type: number): Pick<Card, 'address' | 'miniProgram'> {
  const home = `pages/index/index?inviter=${user.value?.username ?? ''}`
  const path = target.startsWith('pages') ? target : home
  return { address: downloadPage(), miniProgram: { id: settings.miniProgram, path, type } }
}

const downloadPage = () => addressBelow('downloadPage')

async function isMissing(provider: string): Promise<boolean> {
  const name = missingApp(provider)
  if (name) await tell(`请先安装${name}！`)
  return Boolean(name)
}
