import { type Code, isCode } from '@rules/codes'
import { toCents } from '@rules/mallPrice'

/**
 * One line of a placed order. On the order's own page `integral` and `fee` are those of the whole
 * order, in lists they are the line's; `amount` is always the whole order's.
 */
export interface OrderLine {
  /** the line's own number, and the order's, which the lines bought together share */
  itemid: string
  gid: string
  /** of the goods */
  mallid: string
  title: string
  thumb: string
  /** "3": the goods come in variants, of which `sku_thumb` shows the chosen one */
  mode: Code
  sku_thumb?: string
  /** the chosen variant in words */
  note?: string
  /** 501: a top-up of that number */
  catid: Code
  recharge_mobile?: string
  number: Code
  /** 0 and 1: not paid, 2: paid, 3 and 4: sent, 6: refunded, 8: closed, 10: waits for a group, 11: to be refunded */
  status: Code
  status_text: string
  /** "1": paid in coins alone */
  paytype: Code
  /** coins, yuan and the postage in yuan */
  amount: Code
  integral: Code
  fee: Code
  /** yuan that a coupon takes off this line */
  coupon_sum?: Code
  /** where it lay in the cart */
  key?: string
  /** "promotion_collage": people buy in a group, whose activity and number these are */
  promotion_type?: string
  promotion_id?: Code
  collage_id?: Code
}

/** What coupons take off an order, in cents. */
export function couponsOf(lines: OrderLine[]): number {
  return lines.reduce((sum, line) => sum + toCents(line.coupon_sum), 0)
}

/** What an order costs in yuan, in cents. */
export function totalOf(lines: OrderLine[]): number {
  const last = lines.at(-1)
  return toCents(last?.integral) + toCents(last?.fee) - couponsOf(lines)
}

/** What is shown of the goods; a top-up goes to a number, and comes sooner. */
export function describeLine(line: OrderLine) {
  const isTopUp = isCode(line.catid, 501)
  return {
    picture: (isCode(line.mode, 3) && line.sku_thumb) || line.thumb,
    option: isTopUp ? `充值到：${line.recharge_mobile}` : `商品规格：${line.note || '无'}`,
    sending: isTopUp ? '24小时内发货' : '七天内发货',
  }
}
