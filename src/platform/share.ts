import { settings } from './settings'
import { present } from './sheets'

export interface Card {
  title: string
  summary: string
  image: string
  /** what the card opens, at least where the mini-program can't be opened */
  address: string
  /** a page of the app's mini-program; 0 is its released version */
  miniProgram?: { id: string; path: string; type: number }
}

const appNames: Record<string, string> = { weixin: '微信', sinaweibo: '新浪微博' }

/** The name of an app that can be shared with but isn't installed; else the empty text. */
export function missingApp(provider: string): string {
  return settings.phoneApps.split(',').includes(provider) ? '' : (appNames[provider] ?? '')
}

/** Shares a card with one chat or with all friends, and tells whether it went out. */
export function share(
  provider: 'weixin' | 'sinaweibo',
  scene: 'chat' | 'moments',
  card: Card,
): Promise<boolean> {
  const place = scene === 'moments' ? '朋友圈' : appNames[provider]
  return present(() => import('./ShareSheet.vue'), { place, card })
}
