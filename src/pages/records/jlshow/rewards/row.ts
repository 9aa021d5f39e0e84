import { type Code, isPaidOnSigning, type OrderDetail } from '@rules/orderRecord'
import type { Route } from '@/common/page-table'
import type { Query } from '@/platform/pages'
import { picture } from '@/platform/settings'

/** One thing that a pickup earns or gives. */
export interface RewardRow {
  /** a whole address */
  picture: string
  /** the first line: words, a figure that stands out, and its unit */
  label: string
  value?: Code
  unit?: string
  badges?: string[]
  note?: string
  /** when it is paid … */
  timing?: string
  /** … or the page that tells more */
  link?: { route: Route; query?: Query }
}

/** The rows whose condition holds. */
export function those(...rows: [isThere: unknown, row: RewardRow][]): RewardRow[] {
  return rows.filter(([isThere]) => isThere).map(([, row]) => row)
}

export function timing(isOnSigning: unknown): string {
  return `${isOnSigning ? '签收后' : '运输中'}发放`
}

/** Coins for a kilogram; more than usual is marked by badges and a fuller picture. */
export function coins(order: OrderDetail, price?: Code, badges: string[] = []): RewardRow {
  return {
    picture: picture(
      badges.length ? 'image/ali/qr/new/qr_lnbadd.png' : 'image/ali/qiandao/heronIcon.png',
    ),
    label: '鹭鸟币',
    value: price,
    unit: '个/KG',
    badges,
    timing: timing(isPaidOnSigning(order, 'coins')),
  }
}

export const doubled = '单价x2'

export function alipayCharity({ weight }: OrderDetail): RewardRow {
  return {
    picture: picture('image/ali/yuyue/5270yuyue/wc_logo.png'),
    label: '支付宝公益项目捐款',
    value: Number.parseInt(String(weight)) < 10 ? '1' : '1.5',
    unit: '元',
    note: '可在【支付宝公益】中查看项目公示',
  }
}

/** What an old-for-new order brings. */
export function newThing(order: OrderDetail, note: string): RewardRow {
  return { picture: order.renew_mall_thumb ?? '', label: goodsTitle(order), note }
}

/** The goods come as JSON. */
function goodsTitle({ fixed_content = '' }: OrderDetail): string {
  try {
    return Object(JSON.parse(fixed_content)).mall_title ?? ''
  } catch {
    return ''
  }
}
