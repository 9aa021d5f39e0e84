import { dayText } from '../../rules/dates'
import type { Call } from '../core/endpoint'
import type { User } from '../ledger/users'
import { pickLines } from '../mall/orders'
import { levelOf } from './member'

/** The last day on which this month's vouchers count. */
export function endOfMonth(now: number): string {
  const today = new Date(now)
  return dayText(new Date(today.getFullYear(), today.getMonth() + 1, 0))
}

/** How often a user may still buy at the member's price this month. */
export function vouchersLeft(call: Call, user: User): number {
  const month = dayText(new Date(call.now)).slice(0, 7)
  const used = pickLines(
    call.store,
    ({ buyer, discount, status, paidAt = 0 }) =>
      buyer === user.username &&
      Boolean(discount) &&
      ['2', '3', '4'].includes(status) &&
      dayText(new Date(paidAt)).startsWith(month),
  )
  return Math.max(0, levelOf(call, user).vouchers - used.length)
}

/** The tenths of a price in coins that a user pays; 0 without a discount. */
export function memberDiscount(call: Call, user: User): number {
  return vouchersLeft(call, user) && Number(levelOf(call, user).discount)
}
