/*
 * Builds the two lists of pictures on the user's own page, each with the action of a tap. Both are
 * functions because the way to the partners' centre comes from the page's logic. The benefits call
 * it with `'fl'`, which my.ts reports separately, while the tools use it as it is. In development
 * the tools gain a last entry that clears the storage.
 */
import { asUser, open, urlclick } from '@/common/routes'
import { isDevelopment } from '@/common/state'
import { addressBelow } from '@/platform/settings'
import { clearStorage } from '@/platform/storage'

/** A picture that leads somewhere. */
export interface Entry {
  label: string
  /** below the operator's pictures */
  picture: string
  /**
   * Whether a guest gets through is decided in here: an action wrapped in `asUser` asks for a
   * login first, a bare `open` or `urlclick` does not. A new entry that needs an account has to
   * bring its own `asUser`.
   */
  tap: () => void
  /** a few words, or a count that waits for the user, at the picture's corner */
  note?: string
  count?: number
}

/** "更多福利"; the pictures hold the words. */
export const benefitEntries = (incomeHhr: (origin: 'fl') => void): Entry[] => [
  {
    label: '话费充值',
    picture: 'image/app/my/menu_phone.png',
    tap: () => asUser(() => open('/pages/phonePay/phonePay')),
  },
  { label: '成为合伙人', picture: 'image/app/my/menu_hhr.png', tap: () => incomeHhr('fl') },
  {
    label: '签到福利',
    picture: 'image/app/my/menu_fl.png',
    // Opens for a guest too, unlike the top-up and the group beside it.
    tap: () => open('/pages/qiandao/qiandao'),
  },
  {
    label: '加入粉丝群',
    picture: 'image/ali/my/wdcj/menu_hq.png',
    tap: () => asUser(() => open('/pages/wxgroup/wxgroup')),
  },
]

/**
 * Put together once, when the module loads, and not on each call of `toolEntries`. These two are
 * web addresses rather than routes of the app, so they go through `urlclick`.
 */
const survey = addressBelow('h5Base', '/form/index.php?itemid=6&item=miniprogram')
const partners = addressBelow('h5Base', '/doc/list-401.html')

/** "我的工具" */
export const toolEntries = (incomeHhr: () => void): Entry[] => [
  {
    label: '我的社区',
    picture: 'image/app/my/wodeshequ.png',
    tap: () => asUser(() => open('/pages/mytopic/mytopic')),
  },
  {
    label: '个人主页',
    picture: 'image/app/my/gerenzhuye.png',
    tap: () => asUser(() => open('/pages/room/room')),
  },
  { label: '垃圾分类', picture: 'image/ali/my/rubish.png', tap: () => open('/pages/rub/rub') },
  { label: '调查问卷', picture: 'image/app/my/wenjuandiaocha.png', tap: () => urlclick(survey) },
  { label: '合作伙伴', picture: 'image/app/my/hezuohuoban.png', tap: () => urlclick(partners) },
  { label: '合伙人中心', picture: 'image/ali/my/lnzinto.png', tap: incomeHhr },
  {
    label: '反诈中心',
    picture: 'image/app/my/fanzhazhongxin.png',
    tap: () => open('/pages/AntiFraudCore/AntiFraudCore'),
  },
  {
    label: '系统设置',
    picture: 'image/app/my/xitongshezhi.png',
    tap: () => asUser(() => open('/pages/setting/setting')),
  },
  ...(isDevelopment()
    ? [{ label: '清除缓存', picture: 'image/app/my/xitongshezhi.png', tap: clearStorage }]
    : []),
]
