/*
 * Answers the requests that users make about their pickups: listing and describing them,
 * cancelling, removing, donating, rating and sharing. Handlers for one order fetch it with
 * needOrder, check what they must, and then write straight to that order object. The order
 * therefore carries the state from one call to the next: removal needs an earlier cancellation,
 * and the rating reward needs a stored good rating. Flags on the order or its rating keep one-off
 * rewards and announcements from being repeated, and a broken rule is answered by throwing a
 * Refusal.
 */
import { pageOf } from '../core/paging'
import { orderStatus } from '../../rules/orders'
import { charities } from '../../rules/rewards'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { openPacket } from '../campaigns/redPackets'
import { look } from '../core/store'
import { describeOrder, describeWhole, ratingTags } from './orderRecords'
import { clothesChannel } from '../ledger/earnings'
import { needOrder, type Order, orders, statusOf } from '../ledger/orders'
import { give } from '../ledger/entries'
import { needUser } from '../ledger/users'
import { confirmCoins } from '../rewards/cardDraw'

const goodRatingCoins = 20
const shareCoins = 5

/** The page with an order's benefits asks for this version, and the one after a booking. */
const benefitsVersion = '2'

/** The user's pickups, and what can be done to one. */
export const pickups: Endpoints = {
  'brand/brandorder_new'(call) {
    const { username } = needUser(call)
    const wanted = call.text('status').split(',')
    // A size that is zero or not a number falls through to 20, since both 0 and NaN are falsy.
    const size = Number(call.text('pagesize')) || 20
    // The filters build a new array, so the sort below doesn't reorder the stored orders. Statuses
    // are compared as text because the wanted ones come from splitting a string.
    const list = look(orders(call.store))
      .filter((order) => order.username === username)
      .filter((order) => wanted.includes(String(statusOf(order, call))))
      .sort((one, other) => other.bookedAt - one.bookedAt)
    const page = pageOf(list, call, size)
    return { data: { list: page.map((order) => describeOrder(order, call)) } }
  },

  'brand/orderinfo'(call) {
    const order = needOrder(call, call.need('id'))
    if (call.text('version') !== benefitsVersion) return { data: describeWhole(order, call) }
    // Opened before the order is described, so the answer is built from the order as it stands
    // afterwards. Other versions have returned by now and open nothing.
    openPacket(order, call)
    return { data: { ...describeWhole(order, call), hearts: order.earned?.hearts ?? 0 } }
  },

  /** A pickup of a puzzle's campaign earns a piece, which is announced once. */
  'promotionnft/isnewpiece'(call) {
    const order = needOrder(call, call.need('eventid'))
    const isPiece = clothesChannel(order).startsWith('nft_') && Boolean(order.earned)
    const isNew = isPiece && !order.isPieceShown
    // The first request for a piece answers is_popup 1 and sets the flag; the next one answers
    // is_popup 0 while is_piece stays 1.
    if (isNew) order.isPieceShown = true
    const bottom_thumb = `${call.settings.pictureBase}/puzzle/piece.png`
    return { data: { is_popup: Number(isNew), is_piece: Number(isPiece), bottom_thumb } }
  },

  'brand/delete'(call) {
    const order = needOrder(call, call.need('id'))
    const { booked, accepted } = orderStatus
    needStatus(call, order, [booked, accepted], '快递员已经在路上了，这笔订单不能取消')
    // The reason is asked for but not kept. This stands before the change, so a throw here leaves
    // the order as it was.
    call.need('cancelreason')
    Object.assign(order, { status: orderStatus.cancelled, endedAt: call.now })
    return { message: '订单已取消' }
  },

  'brand/delete_real'(call) {
    const order = needOrder(call, call.need('id'))
    needStatus(call, order, [orderStatus.cancelled], '只有已取消的订单可以删除')
    order.status = orderStatus.deleted
    return { message: '订单已删除' }
  },

  /** Gives the cash of an order to a good cause. */
  'brand/changefixedwelfare'(call) {
    const order = needOrder(call, call.need('brand_order_id'))
    needStatus(call, order, [orderStatus.booked], '订单已受理，奖励不能再修改')
    const charity = charities.find(({ kind }) => kind === call.text('fixed_type'))
    // Only an order still on fixed_fufei can switch. All checks come before the three writes, so a
    // refusal never leaves a half-changed order.
    if (order.fixed_type !== 'fixed_fufei' || !charity) throw new Refusal('这笔订单不能捐给公益')
    order.fixed_type = charity.kind
    order.gongyi_heart_to_credit = call.text('gongyi_heart_to_credit')
    order.fixed_content = call.text('mall_id')
    return { message: '权益修改成功' }
  },

  'user/reminder'(call) {
    const order = needOrder(call, call.need('brand_order_id'))
    needStatus(call, order, [orderStatus.collecting], '快递员还没有出发或已经取件，不需要催促')
    return { message: '已收到上门提醒' }
  },

  'brand/brandcomment'(call) {
    const order = needOrder(call, call.need('id'))
    needStatus(call, order, [orderStatus.signed], '订单签收后才能评价')
    if (order.rating) throw new Refusal('这笔订单已经评价过了')
    const level = call.need('level')
    // Only the table's own keys count, so an inherited name such as toString is no rating.
    if (!Object.hasOwn(ratingTags, level)) throw new Refusal('请选择评价')
    order.rating = { level, tags: call.text('tag'), comment: call.text('content') }
    return { message: '评价成功' }
  },

  'brand/getcommentwelfare'(call) {
    const user = needUser(call)
    const { rating } = needOrder(call, call.need('id'))
    // An unrated order gives undefined here and is refused like one with another rating.
    if (rating?.level !== 'comment_good') throw new Refusal('这笔订单没有可以领取的鹭鸟币')
    if (rating.isRewarded) throw new Refusal('鹭鸟币已经领取过了')
    rating.isRewarded = true
    give(call, user, 'coins', goodRatingCoins, '评价奖励', call.text('id'))
    return { message: '领取成功' }
  },

  /** Showing a collected pickup to friends earns coins, once for each; those of the card draw are there already. */
  'credit/add'(call) {
    // This type needs no order, so it leaves before an id is asked for.
    if (call.text('type') === 'promotion') return confirmCoins(call)
    if (call.text('type') !== 'brand_share') throw new Refusal('没有这项奖励')
    const user = needUser(call)
    const order = needOrder(call, call.need('id'))
    needStatus(call, order, [orderStatus.inTransit, orderStatus.signed], '订单取件后分享才有奖励')
    if (order.isShared) throw new Refusal('这笔订单已经领过分享奖励了')
    order.isShared = true
    give(call, user, 'coins', shareCoins, '分享奖励', order.id)
    return { message: '分享成功' }
  },
}

/**
 * Throws unless the status from statusOf is among the allowed ones, so callers run it before they
 * write. The stored status only picks the words: if it is set, the order is reported as cancelled,
 * otherwise the caller's message is used.
 */
function needStatus(call: Call, order: Order, allowed: number[], message: string): void {
  if (allowed.includes(statusOf(order, call))) return
  throw new Refusal(order.status ? '订单已经取消了' : message)
}
