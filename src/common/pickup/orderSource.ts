import type { OrderRecord } from '@rules/orderRecord'
import { picture, settings } from '@/platform/settings'
import { globalState } from '../state'

/** The picture of the app or partner through which a pickup was booked. */
export function sourceIcon({ appkey, platformicon = '' }: OrderRecord): string {
  const names = {
    [settings.sfappSourceKey]: 'sfapp',
    [settings.sfwxSourceKey]: 'sfwx',
    [settings.aliSourceKey]: 'ali',
    [settings.wxSourceKey]: 'wx',
    [globalState.appkey]: 'app',
  }
  return Object.hasOwn(names, appkey)
    ? picture(`image/ali/jilu/comeImg/${names[appkey]}.png`)
    : platformicon
}
