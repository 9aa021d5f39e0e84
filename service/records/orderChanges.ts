/*
 * Lets the owner change a pickup that is still booked. The order's state is checked first, then
 * the input is read by functions that throw a Refusal, and the order is written to only after
 * that. This sequence makes a refused edit leave the order as it was.
 */
import { orderStatus, type RewardKind } from '../../rules/orders'
import { bandsOf, bookedWeight } from '../../rules/weights'
import { needCourier, readContact, readTime } from '../booking/checks'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { needOrder, type Order, statusOf } from '../ledger/orders'
import { findRenewal } from '../campaigns/renewals'

/** What a user changes about a pickup, as long as no courier has taken it. */
export const orderChanges: Endpoints = {
  'brand/edit'(call) {
    const order = needOrder(call, call.need('id'))
    // Comes first so that a cancelled order is refused in its own words and not as one that was
    // taken.
    if (order.status) throw new Refusal('订单已经取消了')
    if (statusOf(order, call) !== orderStatus.booked) throw new Refusal('订单已受理，不能再修改')

    const contact = readContact(call, 'truename')
    const time = readTime(call, 'exdate', order.exdate)
    const weight = readWeight(call, order)
    const reward = readReward(call, order)
    const { province, fixed_type } = order
    // Prices are looked up again only when the province or the kind of reward changes; otherwise
    // those of the booking stay. needCourier may refuse the new address, so it runs before
    // anything is assigned.
    if (contact.province !== province || reward.fixed_type !== fixed_type) {
      order.prices = needCourier({ ...order, ...contact })
    }
    const student_name = call.text('student_name')
    if (student_name) order.more = { ...order.more, student_name }
    Object.assign(order, contact, time, reward, { weight, brandnote: call.text('brandnote') })
    return { message: '修改成功' }
  },
}

function readWeight({ text }: Call, order: Order): string {
  // of an appliance that is its price
  if (order.type === 'appliances') return order.weight
  // The order's own scale is accepted beside the bands, so an edit that leaves the weight alone
  // passes.
  const known = [bookedWeight(order).scale, ...bandsOf(order).map((band) => band.text)]
  if (!known.includes(text('weight'))) throw new Refusal('请选择重量')
  return text('weight')
}

/** Without a kind the reward stays. A coupon for coins is free again when they are given up. */
function readReward({ text }: Call, order: Order): Partial<Order> {
  const kind = text('fixed_type') as RewardKind | ''
  // Only the kind is returned, so Object.assign leaves the chosen goods and the coupon untouched.
  if (!kind) return { fixed_type: order.fixed_type }
  if (kind === 'fixed_renew' && !findRenewal(text('mall_id'))) {
    throw new Refusal('请选择想兑换的商品')
  }
  // With a coupon 'double', a change to fixed_fufei empties it, while fixed_credit keeps it.
  return {
    fixed_type: kind,
    fixed_content: text('mall_id'),
    gongyi_heart_to_credit: text('gongyi_heart_to_credit'),
    coupon: kind === 'fixed_credit' ? order.coupon : '',
  }
}
