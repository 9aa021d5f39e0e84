import { endOfDay } from '../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { content, type Store } from '../core/store'
import { findRenewal, renewalOf } from '../campaigns/renewals'
import { weighed } from '../ledger/earnings'
import { findOrder, needOrder, type Order } from '../ledger/orders'
import type { User } from '../ledger/users'
import { tellOfOrder } from '../messages/messages'
import { type MallOrder, pickLines } from './orders'

/** Until when a pickup's gift or red packet waits for its user. */
export const waitsUntil = ({ bookedAt }: Order) => endOfDay(bookedAt + 60 * 86_400_000)

/** By user name: a number for the pickup that was refused, in whose place a gift was offered. */
const offers = content<Record<string, string>>('giftOffers', () => ({}))

/** Offers a gift to somebody whose pickup is refused, unless they have had one; gives whether it did. */
export function offerGift({ store }: Call, { username }: User): boolean {
  offers(store)[username] ??= store.chance.hex(16)
  return !giftOrderOf(store, offers(store)[username])
}

/** What the gift of a pickup has become in the mall. */
export function giftOrderOf(store: Store, pickup: string): string | undefined {
  const isPaid = ({ status }: MallOrder) => ['2', '3', '4'].includes(status)
  return pickLines(store, (line) => line.pickup === pickup && isPaid(line))[0]?.itemid
}

/** The new thing that a pickup brings, unless it was cancelled, turned into money, or too light. */
export function giftOf(order: Order) {
  const renewal = order.status || order.more?.renew_to_fufei ? undefined : renewalOf(order)
  const isTooLight = renewal && order.earned && weighed(order) < renewal.weight
  return isTooLight ? undefined : renewal
}

/** The pickup to which a gift that is ordered belongs, or the refused one. */
export function pickupOf({ text, store }: Call, { username }: User): string {
  return text('brandorderid') || (offers(store)[username] ?? '')
}

/** Refuses a gift that its pickup doesn't bring. Each brings one; those without postage come by themselves. */
export function checkGift(
  { store, now }: Call,
  { buyer, mallid, pickup }: Pick<MallOrder, 'buyer' | 'mallid'> & { pickup: string },
): void {
  if (pickup && giftOrderOf(store, pickup)) throw new Refusal('这份礼品已经领取过了')
  if (pickup && offers(store)[buyer] === pickup && findRenewal(mallid)) return
  const order = findOrder(store, pickup)
  const gift = order?.username === buyer ? giftOf(order) : undefined
  if (gift?.goods.itemid !== mallid) throw new Refusal('先预约一次旧衣回收，就能带走这件礼品')
  if (gift.isFree) throw new Refusal('旧衣称重达标后，这件礼品会自动寄出')
  if (waitsUntil(order!) <= now) throw new Refusal('这份礼品已经过了领取时间')
}

/** A gift is sent once its pickup weighs enough; when that brings it no more, the postage goes back. */
export function settleGifts(call: Call): void {
  const isWaiting = ({ pickup, status, paidAt }: MallOrder) => pickup && status === '2' && !paidAt
  for (const line of pickLines(call.store, (one) => Boolean(isWaiting(one)))) {
    const order = findOrder(call.store, line.pickup!)
    if (!order || (order.earned && giftOf(order))) {
      line.paidAt = call.now
    } else if (giftOf(order)?.goods.itemid !== line.mallid) {
      line.status = '6'
      const reason = order.earned ? '旧衣重量未达标' : '回收订单已取消或更换奖励'
      const gift = `您的商城订单${line.itemid}“${line.title}”不再寄出`
      const news = `${reason}，${gift}，邮费￥${line.fee.toFixed(2)}已原路退回。`
      tellOfOrder(call, line.buyer, news)
    }
  }
}

export const gifts: Endpoints = {
  /** Where the gift of a pickup goes, for as long as it is still to be sent. */
  'user/addrenewaddress'(call) {
    const order = needOrder(call, call.need('brandorderid'))
    const isPlaced = pickLines(call.store, ({ pickup }) => pickup === order.id).length > 0
    if (isPlaced || !giftOf(order)) throw new Refusal('这份礼品已经寄出或不再发放，地址不能再改')
    order.giftAddress = {
      name: call.need('name'),
      mobile: call.need('mobile'),
      address: call.need('address'),
    }
    return { message: '收货地址已确认' }
  },
}
