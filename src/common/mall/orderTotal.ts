import type { Code } from '@rules/codes'
import { toCents } from '@rules/mallPrice'

/** What the lines of an order tell of its price: the yuan and postage of the whole, and their own coupons. */
interface PricedLine {
  integral: Code
  fee: Code
  coupon_sum?: Code
}

export function couponsOf(lines: PricedLine[]): number {
  return lines.reduce((sum, line) => sum + toCents(line.coupon_sum), 0)
}

/** What an order costs in yuan, in cents. */
export function totalOf(lines: PricedLine[]): number {
  const last = lines.at(-1)
  return toCents(last?.integral) + toCents(last?.fee) - couponsOf(lines)
}
