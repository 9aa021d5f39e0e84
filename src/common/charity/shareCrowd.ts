import { myShare } from '@/common/api'
import { isDevelopment } from '@/common/state'
import { picture } from '@/platform/settings'

/** Shares the projects that are carried by many. */
export function shareCrowd(): Promise<boolean> {
  return myShare(
    'pagescrowd/crowd/crowd',
    '爱心接力，让爱传递',
    '上青鹭鸟旧衣回收做公益，你我共筑温暖城市',
    picture('image/ali/crowd/ax_sharewx.png'),
    Number(isDevelopment()),
    1,
  )
}
