import { dayText } from '../../rules/dates'
import { type OrderPrice, priceOrder, toCents, toYuan } from '../../rules/mallPrice'
import type { Call } from '../core/endpoint'
import type { User } from '../ledger/users'
import { memberLevel } from '../membership/member'
import { couponKinds } from './couponKinds'
import { couponLines, type HeldCoupon, usableCoupons } from './coupons'
import type { Goods } from './goods'

/** What the buyers of the mall can do about a price, and who they are; nobody is a guest. */
export interface Viewer {
  user?: User
  /** the member level; 0 for a guest */
  level: number
  coupons: HeldCoupon[]
}

export function viewerOf(call: Call, user: User | undefined): Viewer {
  if (!user) return { level: 0, coupons: [] }
  return { user, level: memberLevel(call, user), coupons: usableCoupons(call, user) }
}

/** Members from level 3 on pay nine tenths of a price in coins. */
export function memberPrice(coins: number, level: number): number | '' {
  return level >= 3 ? Math.floor(coins * 0.9) : ''
}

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
  const least = toYuan(quoteYuan(item, { level: 0, coupons: [] }, choice).total)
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
