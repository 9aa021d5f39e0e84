import { giftReady, soldOut, tooLight } from '../../rules/answers'
import { dayText } from '../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { look } from '../core/store'
import { clothesChannel, redPacketChannel, roundSum, weighed } from '../ledger/earnings'
import { give } from '../ledger/entries'
import { needOrder, type Order, orders, ordersOf } from '../ledger/orders'
import { needUser, type User } from '../ledger/users'
import { type Renewal, renewalOf } from '../campaigns/renewals'
import { giftOf, giftOrderOf, waitsUntil } from '../mall/gifts'
import { stockOf } from '../mall/stock'
import { pickLines, placeLine } from '../mall/orders'

/** "1": it waits for the user, "2": it was claimed, "3": that is too late. */
type State = '1' | '2' | '3'

const endOf = (order: Order) => `有效期至${dayText(new Date(waitsUntil(order)))}`

const newestFirst = (one: Order, other: Order) => other.bookedAt - one.bookedAt

/** The new thing that a pickup was booked for, unless it was turned into money. */
const keptRenewal = (order: Order) => (order.more?.renew_to_fufei ? undefined : renewalOf(order))

/** A gift that comes by itself waits also when its pickup was too light: money may take its place. */
export function giftStateOf(
  { store, now }: Call,
  order: Order,
): { status: State; mall_order_id: string } {
  const mall_order_id = giftOrderOf(store, order.id)
  if (mall_order_id) return { status: '2', mall_order_id }
  // one that came by itself and was given back comes no more
  const isGivenBack = pickLines(store, ({ pickup }) => pickup === order.id).length > 0
  const isBrought = renewalOf(order)?.isFree ? !isGivenBack : giftOf(order)
  const canCome = waitsUntil(order) > now && isBrought
  return { status: canCome ? '1' : '3', mall_order_id: '' }
}

/** The new things that the user's pickups bring: some are sent by themselves, others are ordered. */
export function renewalRows(call: Call, { username }: User) {
  return ordersOf(call.store, username)
    .toSorted(newestFirst)
    .flatMap((order) => {
      const renewal = keptRenewal(order)
      if (!renewal) return []
      const { goods, isFree } = renewal
      const row = {
        promotion_type: isFree ? 'renew_zero' : 'renew_fee',
        thumb: `${call.settings.pictureBase}/${goods.picture}`,
        title: goods.title,
        indate_time: endOf(order),
        brandorderid: order.id,
        mid: goods.itemid,
        ...giftStateOf(call, order),
      }
      return [isFree ? { ...row, ...weightOf(call, order, renewal) } : row]
    })
}

/** How far a pickup is from its gift, and what can be had in its place. */
function weightOf(call: Call, order: Order, { goods, weight }: Renewal) {
  const collected = order.earned ? weighed(order) : 0
  const isTooLight = Boolean(order.earned) && collected < weight
  const isSoldOut = !stockOf(call, goods)
  return {
    button: isTooLight ? tooLight : isSoldOut ? soldOut : giftReady,
    weight: `旧衣满${weight}KG发放`,
    order_weight: collected,
    renew_weight: weight,
    renew_bonus: roundSum(collected * order.prices.price),
    // with less than half of the weight it is too early to give up
    is_add_order: Number(collected < weight / 2),
  }
}

/** The gift of a pickup that weighs enough is sent at once. */
export function sendReachedGift(order: Order, user: User, call: Call): void {
  const gift = giftOf(order)
  if (!gift?.isFree || !stockOf(call, gift.goods)) return
  const { truename, mobile, province, city, district, address, giftAddress } = order
  const { itemid: mallid, title, picture: thumb } = gift.goods
  placeLine(call, user, {
    mallid,
    title,
    thumb,
    status: '2',
    paidAt: call.now,
    paytype: '1',
    truename: giftAddress?.name ?? truename,
    mobile: giftAddress?.mobile ?? mobile,
    address: giftAddress?.address ?? `${province}${city}${district}${address}`,
    pickup: order.id,
  })
}

/** Red packets of pickups; they are paid once the user looks at what the pickup has brought. */
export function packetRows({ store, now }: Call, { username }: User) {
  return look(orders(store))
    .filter((order) => order.username === username && clothesChannel(order) === redPacketChannel)
    .toSorted(newestFirst)
    .map((order) => {
      const { id, status, earned, isPacketOpen } = order
      const isOver = status || waitsUntil(order) <= now
      const state: State = isPacketOpen ? '2' : isOver ? '3' : '1'
      return {
        welfarecase: 'brand',
        title: '旧衣回收红包',
        message: status
          ? '订单已取消'
          : isPacketOpen
            ? `${earned?.packet}元已存入奖励金`
            : earned
              ? ''
              : '旧衣称重后可以领取',
        indate: endOf(order),
        state,
        status: state === '1' && !earned ? '0' : state,
        brandorderid: id,
        credit: String(earned?.packet ?? ''),
      }
    })
}

export const pickupBenefits: Endpoints = {
  /** A pickup that was too light for its gift brings money in its place. */
  'promotionrenew/change_equity'(call) {
    const user = needUser(call)
    const order = needOrder(call, call.need('brandorderid'))
    const renewal = keptRenewal(order)
    const offer = renewal?.isFree && weightOf(call, order, renewal)
    const isOffered = offer && offer.button === tooLight && !offer.is_add_order
    if (!isOffered || giftStateOf(call, order).status !== '1') {
      throw new Refusal('这份权益不能兑换奖励金')
    }
    const { renew_bonus: bonus } = offer
    const fixed_welfare = `${bonus}元奖励金`
    order.more = { ...order.more, renew_to_fufei: 1, renewstatus: 0, fixed_welfare }
    give(call, user, 'money', bonus, '旧衣重量兑换奖励金', order.id)
    return { message: '兑换成功' }
  },
}
