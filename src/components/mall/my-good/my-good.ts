import { type Code, isCode } from '@rules/codes'
import type { Good } from '@/common/mall/goods'

export interface Price {
  amount: Code
  isInCoins: boolean
  /** the variants begin at this price */
  isLowest: boolean
  tag: string
  /** yuan that coins take off */
  deduction: Code
}

/** An amount, or the empty text: the service may write "0" or "0.00" where there is none. */
export const given = (amount?: Code) => (Number(amount) && amount) || ''

/**
 * The price as the user, or a guest, would pay it. Who only seems to be logged in, since the login
 * has expired, gets the answers of a guest: they name no price of the user's own.
 */
export function priceOf(good: Partial<Good>, hasNoUser: boolean): Price {
  const discounted = given(good.points_discount_price)
  const type = String(good.paytype)
  if (type === '0' || type === '1') {
    const tag = discounted ? '折后' : ''
    return {
      amount: discounted || (good.price ?? ''),
      isInCoins: true,
      isLowest: false,
      tag,
      deduction: '',
    }
  }
  const { user_after_deduction_rmb: ownPrice = '' } = good
  const isGuest = hasNoUser || ownPrice === ''
  const guestPrice = type === '2' ? good.integral : good.most_deduction_rmb
  const deduction = isGuest ? good.credit_rmb_deduction : good.user_credit_deduction
  return {
    amount: (isGuest ? guestPrice : ownPrice) ?? '',
    isInCoins: false,
    isLowest: isCode(good.mode, 3),
    tag: given(good.user_coupon_deduction) && (type === '2' || !isGuest) ? '券后价' : '',
    deduction: type === '3' ? given(deduction) : '',
  }
}
