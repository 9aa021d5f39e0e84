/*
 * Works out what an unpaid mall order costs in yuan, then carries out what follows once that money
 * has arrived. The amount is settled by checks that change no line; the coins, the coupon and the
 * cart are touched only after payment. Lines then move to '2', or to '10' while their group buy is
 * filling. A waiting group is finished either by the payment that fills it or by settleGroups,
 * which goes through what ripeGroups returns.
 */
import type { Payments } from '../area'
import { type Call, Refusal } from '../core/endpoint'
import { roundSum } from '../ledger/earnings'
import { take } from '../ledger/entries'
import { users } from '../ledger/users'
import { tellOfOrder } from '../messages/messages'
import { dropFromCart } from './cart'
import { spendCoupon, usableCoupons } from './coupons'
import { checkGroup, enterGroup, type Group, isFull, ripeGroups } from './groups'
import { coinsOf, linesOf, pickLines, topUps } from './orders'
import { coinsFor } from './prices'
import { checkUnpaid } from './stock'

const orderAnew = '请关闭这笔订单，再重新下单'
const discountIsOver = `会员折扣已经失效，${orderAnew}`
const couponIsOver = `这张优惠券已经不能使用了，${orderAnew}`

/** Orders of the mall cost yuan and, taken when the money has come, coins. */
export const payments: Payments = {
  buyer: ({ store }, gid) => linesOf(store, gid)[0]?.buyer,
  due(call, gid) {
    const order = linesOf(call.store, gid)
    if (!order.length) return undefined
    for (const { status, group, buyer } of order) {
      if (status !== '0') throw new Refusal('这笔订单已经支付或关闭，请刷新后查看')
      if (group) checkGroup(call, buyer, group.activity, group.id)
    }
    checkUnpaid(call, order)
    const [{ buyer, coupon }] = order
    const owner = users(call.store).find(({ username }) => username === buyer)!
    const isUsable = usableCoupons(call, owner).some(({ id }) => id === coupon)
    if (coupon && !isUsable) throw new Refusal(couponIsOver)
    for (const { price, discount = 0 } of order) {
      // The price is already reduced, so adding the discount restores the whole. With 180 and 20
      // at nine tenths, coinsFor gives 180 and the order passes; once the discount has lapsed it
      // gives 200, and the order is refused.
      if (price < coinsFor(call, owner, price + discount)) throw new Refusal(discountIsOver)
    }
    if (owner.credit < coinsOf(call.store, gid)) throw new Refusal('鹭鸟币余额不足！')
    return roundSum(
      order.reduce(
        (sum, { integral, fee, coupon_sum = 0 }) => sum + integral + fee - coupon_sum,
        0,
      ),
    )
  },

  paid(call, gid) {
    const order = linesOf(call.store, gid)
    const buyer = users(call.store).find(({ username }) => username === order[0].buyer)!
    const reason = order[0].catid === topUps ? '充值抵扣' : '商城兑换'
    take(call, buyer, 'coins', coinsOf(call.store, gid), reason, gid)
    if (order[0].coupon) spendCoupon(call, buyer, order[0].coupon, gid)
    dropFromCart(
      call.store,
      buyer.username,
      order.map(({ key }) => key),
    )
    for (const line of order) {
      line.status = line.group ? '10' : '2'
      if (!line.pickup) line.paidAt = call.now
      if (!line.group) continue
      const group = enterGroup(call, line.buyer, line.group.activity, line.group.id)
      // A new group may have been opened, so its number is kept before finishGroup runs, which
      // finds the waiting lines by that number and by status '10'.
      line.group.id = group.id
      if (isFull(group)) finishGroup(call, group)
    }
  },
}

/** Once a group is full, its orders are sent; the money of one that ran out goes back. */
function finishGroup(call: Call, group: Group): void {
  // Only lines at '10' are taken, so a line settled earlier is neither changed nor reported again.
  const waiting = pickLines(
    call.store,
    (line) => line.status === '10' && line.group?.id === group.id,
  )
  for (const line of waiting) {
    Object.assign(line, { status: isFull(group) ? '2' : '6', paidAt: call.now })
    const order = `您的拼团订单${line.itemid}“${line.title}”`
    const news = isFull(group)
      ? `${order}已经成团，我们会尽快发货。`
      : `${order}人数未满，￥${line.integral.toFixed(2)}已原路退回。`
    tellOfOrder(call, line.buyer, news)
  }
}

export function settleGroups(call: Call): void {
  for (const group of ripeGroups(call)) finishGroup(call, group)
}
