import { dayText } from '../../rules/dates'
import { type OrderPrice, priceOrder, toCents, toYuan } from '../../rules/mallPrice'
import type { Call } from '../core/endpoint'
import type { User } from '../ledger/users'
import { memberDiscount } from '../membership/vouchers'
import { couponKinds } from './couponKinds'
import { couponLines, type HeldCoupon, usableCoupons } from './coupons'
import type { Goods } from './goods'

/** What the buyers of the mall can do about a price, and who they are; nobody is a guest. */
export interface Viewer {
  user?: User
  /** the tenths of a price in coins that a member pays; 0 without a discount */
  discount: number
  coupons: HeldCoupon[]
}

export function viewerOf(call: Call, user: User | undefined): Viewer {
  if (!user) return { discount: 0, coupons: [] }
  return { user, discount: memberDiscount(call, user), coupons: usableCoupons(call, user) }
}

/** What a member pays for goods in coins; the empty text without a discount. */
export function memberPrice(coins: number, discount: number): number | '' {
  return discount ? Math.floor((coins * discount) / 10) : ''
}

/** What a user pays now for goods that cost so many coins. */
export const coinsFor = (call: Call, user: User, whole: number) =>
  memberPrice(whole, memberDiscount(call, user)) || whole

/** Some options add coins or yuan to the price of one; `key` is the chosen combination, such as "1-0-0". */
export function priceOf(item: Goods, key = ''): { yuan: number; coins: number } {
  if (item.isGift) return { yuan: 0, coins: 0 }
  const added = item.extra?.[Number(key.split('-')[0])] ?? 0
  const { yuan = 0, coins = 0 } = item
  return yuan ? { yuan: yuan + added, coins } : { yuan, coins: coins + added }
}

export interface Choice {
  count?: number
  key?: string
  /** one of the buyer's coupons, the best one when nothing is said, or none */
  coupon?: HeldCoupon | 'none'
  usesCoins?: boolean
}

/** What goods in yuan cost somebody, with the coupon that this takes. */
export function quoteYuan(
  item: Goods,
  { user, coupons }: Viewer,
  { count = 1, key, coupon, usesCoins = true }: Choice = {},
): OrderPrice & { money: number; used?: HeldCoupon } {
  const { yuan, coins } = priceOf(item, key)
  const line = { item, money: toCents(yuan) * count, coins: coins * count, off: coins * count }
  const offered = coupon === 'none' ? [] : coupon ? [coupon] : coupons
  const fitting = user ? offered.filter((one) => couponLines(one, user, [line]).length) : []
  const prices = [undefined, ...fitting].map((used) => {
    const kind = used && couponKinds[used.kind]
    const terms = {
      postage: 0,
      balance: user?.credit ?? Infinity,
      usesCoins,
      coupon: kind && { isRate: Boolean(kind.isRate), price: kind.price },
    }
    return {
      ...priceOrder([{ ...line, hasCoupon: Boolean(used) }], terms),
      money: line.money,
      used,
    }
  })
  return prices.toSorted((one, other) => other.coupon - one.coupon)[0]
}

/** The fields in yuan that lists and goods pages show, for a user or a guest. */
export function describeYuan(item: Goods, viewer: Viewer, choice?: Choice) {
  const price = quoteYuan(item, viewer, choice)
  const least = toYuan(quoteYuan(item, { discount: 0, coupons: [] }, choice).total)
  const off = price.canUseCoins ? toYuan(price.off) : ''
  return {
    integral: toYuan(price.money),
    most_deduction_rmb: least,
    credit_rmb_deduction: item.coins
      ? toYuan(toCents(Number(toYuan(price.money)) - Number(least)))
      : '',
    ...(viewer.user && {
      user_after_deduction_rmb: toYuan(price.total),
      user_credit_deduction: off,
      user_deduction_rmb: off,
      user_deduction_credit: price.spentCoins || '',
      user_coupon_deduction: price.coupon ? toYuan(price.coupon) : '',
      user_coupon_id: price.used?.id ?? '',
      user_coupon_totime: price.used ? dayText(new Date(price.used.to)) : '',
    }),
  }
}
