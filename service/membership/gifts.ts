import { giftAbove, giftFree, giftTaken } from '../../rules/answers'
import { type Call, Refusal } from '../core/endpoint'
import { weighed } from '../ledger/earnings'
import { ordersOf } from '../ledger/orders'
import type { User } from '../ledger/users'
import { orderPrize } from '../mall/prizes'
import { memberLevel } from './member'
import { memberLevels } from './table'

/** Kilograms that were collected from a user within the last days. */
function weightWithin(call: Call, user: User, days: number): number {
  const start = call.now - days * 86_400_000
  const found = ordersOf(call.store, user.username).filter(
    ({ earned, bookedAt, type }) => earned && type !== 'appliances' && bookedAt >= start,
  )
  return Math.round(found.reduce((sum, order) => sum + weighed(order), 0) * 10) / 10
}

/** The first level with a gift. */
export const firstGift = memberLevels.find(({ gift }) => gift)!.vip

/** The gift of a level as a user sees it; some levels have none. */
export function describeGift(call: Call, user: User, vip: number) {
  const gift = memberLevels[vip - 1].gift
  if (!gift) return undefined
  const { goods, weight, days } = gift
  const own = memberLevel(call, user)
  const taken = user.gifts?.[vip]
  return {
    status: Number(own === vip),
    thumb: `${call.settings.pictureBase}/${goods.picture}`,
    title: goods.title,
    yprice: goods.yuan,
    button: taken ? giftTaken : own === vip ? giftFree : own < vip ? giftAbove : '已过期',
    weight,
    user_weight: weightWithin(call, user, days),
    days,
    mall_order_id: taken ?? '',
  }
}

/** The gift of the user's own level, once, for enough clothes and to a whole address. */
export function claimGift(call: Call, user: User): void {
  const vip = memberLevel(call, user)
  const { gift } = memberLevels[vip - 1]
  if (!gift) throw new Refusal('升到V3就能领取专属礼品')
  if (user.gifts?.[vip]) throw new Refusal('您已经领过这个等级的礼品了')
  if (weightWithin(call, user, gift.days) < gift.weight) {
    throw new Refusal(`${gift.days}天内回收满${gift.weight}公斤才能领取`)
  }
  const { text } = call
  const contact = { truename: text('truename'), mobile: text('mobile'), address: text('address') }
  const order = orderPrize(call, user, gift.goods, contact)
  user.gifts = { ...user.gifts, [vip]: order }
}
