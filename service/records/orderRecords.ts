/*
 * Turns a stored order into the records that the app shows. describeOrder gives the form used in
 * lists, and describeWhole extends it with prices, rating and parcels for the order's own page.
 * The status comes from statusOf and the steps from stepsOf, while what was paid out is read from
 * order.earned, which is missing before the payout. The code here only reads the order, and fields
 * spread later replace earlier ones of the same name.
 */
import { tooLight } from '../../rules/answers'
import { timeText } from '../../rules/dates'
import type { OrderDetail, OrderPackage, OrderRecord } from '../../rules/orderRecord'
import { orderStatus, statusTexts } from '../../rules/orders'
import { weekday } from '../../rules/pickup'
import type { Call } from '../core/endpoint'
import { coinPrice, foodOf, roundSum, weighed } from '../ledger/earnings'
import { type Order, statusOf, stepsOf } from '../ledger/orders'
import { packetMarks } from '../campaigns/redPackets'
import { renewalOf } from '../campaigns/renewals'
import { giftStateOf } from '../rewards/pickupBenefits'

/** An order as the app lists it. */
export function describeOrder(order: Order, call: Call): OrderRecord {
  const { type, earned, rating, brandtime, brandendtime } = order
  const { id, appkey, channel, exdate, fixed_type, gongyi_heart_to_credit } = order
  const { truename, mobile, province, city, district, address } = order
  const status = statusOf(order, call)
  // The weight of an appliance holds its price, so it is shown as booked even after collection:
  // '80' stays '80', while clothes of 12 kg become '12KG'.
  const isWeighed = isCollected(status) && type !== 'appliances'
  return {
    id,
    appkey,
    platformicon: `${call.settings.pictureBase}/image/ali/jilu/comeImg/other.png`,
    channel,
    status,
    statustext: statusTexts[status],
    type,
    weight: isWeighed ? `${weighed(order)}KG` : order.weight,
    exdate,
    brandweek: exdate && weekday(exdate),
    brandtime: brandtime && `${brandtime}-${brandendtime}`,
    truename,
    mobile,
    province,
    city,
    district,
    address,
    fixed_type,
    fixed_status: Number(Boolean(fixed_type)),
    fixed_welfare: welfare(order),
    fuli_status: isWeighed && !earned ? 2 : 0,
    credit: earned?.coins ?? 0,
    hearts: earned?.gift ?? 0,
    gongyi_heart_to_credit,
    credit_coupon_status: Number(Boolean(order.coupon)),
    mayistatus: earned?.energy ? '1' : '0',
    energy: earned?.energy ?? 0,
    iscomment: Number(Boolean(rating)),
    brand_share: Number(Boolean(order.isShared)),
    welfarestatus: JSON.stringify({
      version: 8,
      credit_price: roundSum(coinPrice({ ...order, coupon: '' })),
    }),
    ...packetMarks(order, call),
    ...newThing(order, call),
    ...order.more,
  }
}

/** An order with all that its own pages show. */
export function describeWhole(order: Order, call: Call): OrderDetail {
  // These repeat some fields of describeOrder on purpose: the list has brandtime as '08:00-10:00',
  // the order's own page gets '08:00' and the end apart. As they come after that spread they win,
  // and order.more is spread once more at the end to win over them.
  const { brandtime, brandendtime, brandnote, prices, rating, exdate } = order
  const packages = parcels(order, call)
  const food = foodOf(order)
  const canEarnEnergy = Number(order.hasEnergy)
  return {
    ...describeOrder(order, call),
    week: exdate && weekday(exdate),
    brandtime,
    brandendtime,
    brandnote,
    equity_lnb_price: roundSum(coinPrice(order)),
    equity_xj_price: prices.price,
    equity_heart_price: prices.heart,
    first_order_status: Number(isInCoins(order) && order.isFirst),
    fixed_animal_data: { name: food.name, num: food.grams, unit: '克/KG' },
    deliverycompany: order.type === 'book' ? '' : packages[0].express_company,
    can_get_energy: canEarnEnergy,
    // the reward of a team's pickup can't be changed
    is_star: String(Number(order.fixed_type === 'fixed_star')),
    comment_level: rating?.level ?? '',
    comment_tag: rating?.tags ?? '',
    comment_content_new: rating?.comment ?? '',
    brandcomment: ratingTags,
    express_info: packages,
    ...order.more,
  }
}

/** The tags that each rating offers. */
export const ratingTags = {
  comment_negative: ['没有按时上门', '态度不好', '称重不准', '乱收费用', '迟迟不上门'],
  comment_general: ['上门稍晚', '沟通一般', '流程有点慢', '奖励可以更多'],
  comment_good: ['上门准时', '态度热情', '称重准确', '流程简单', '奖励到账快'],
}

function isCollected(status: number): boolean {
  return status === orderStatus.inTransit || status === orderStatus.signed
}

/**
 * An order without a kind can bring coins too, but doesn't count here, so its first_order_status
 * is 0.
 */
function isInCoins({ fixed_type }: Order): boolean {
  return fixed_type === 'fixed_credit'
}

/** What an old-for-new order brings once it weighs enough, in place of a reward or beside the coins. */
function newThing(order: Order, call: Call): Partial<OrderDetail> {
  const renewal = renewalOf(order)
  if (!renewal) return {}
  const { goods, weight } = renewal
  // Needs the payout as well as the weight: before it the order counts as not won. Exactly the
  // weight asked for is enough.
  const isWon = Boolean(order.earned) && weighed(order) >= weight
  // Spread after fixed_welfare in describeOrder, so with a kind of reward the goods' title, or
  // tooLight, replaces the text from welfare. Without a kind the goods come beside the coins and
  // is_free is set instead.
  return {
    fixed_content: JSON.stringify({ mid: goods.itemid, mall_title: goods.title }),
    renew_mall_thumb: `${call.settings.pictureBase}/${goods.picture}`,
    renewstatus: { '1': 1, '2': 2, '3': 0 }[giftStateOf(call, order).status],
    weight_status: Number(isWon),
    ...(order.fixed_type ? { fixed_welfare: isWon ? goods.title : tooLight } : { is_free: '0' }),
  }
}

/** What the order has brought, in the words of its kind. */
function welfare(order: Order): number | string {
  // Animal food is told as name and grams, such as 狗粮250克; other kinds give the yuan, and zero
  // yuan becomes an empty text like an unpaid order.
  const { fixed_type, earned } = order
  if (!earned) return ''
  return fixed_type === 'fixed_animal' ? `${foodOf(order).name}${earned.gift}克` : earned.yuan || ''
}

/**
 * Chosen by the order's id modulo the length, so id 7 takes index 1. Adding or reordering entries
 * would change the courier of orders that exist already.
 */
const couriers = [
  { name: '顺丰速运', code: 'SF', phone: '95338' },
  { name: '京东快递', code: 'JD', phone: '950616' },
  { name: '德邦快递', code: 'DPK', phone: '95353' },
]

/** A courier company takes the order over with its second step. */
export function parcels(order: Order, call: Call): OrderPackage[] {
  const details = stepsOf(order, call).map(({ status, at }) => ({
    status: String(status),
    updated: timeText(at),
  }))
  // Looks through the steps and not at the present status, so the courier stays known in later
  // steps and after a cancellation that followed acceptance.
  const isTaken = details.some(({ status }) => status === String(orderStatus.accepted))
  const { name, code, phone } = couriers[Number(order.id) % couriers.length]
  // The parcels share one list of steps, and their codes differ only in the index at the end: 0
  // for the first, 1 for the second.
  return Array.from({ length: order.parcels ?? 1 }, (_, index) => ({
    express_company: isTaken ? name : '',
    express_code: isTaken ? `${code}${order.id.slice(2, 13)}${index}` : '',
    express_tel: isTaken ? `${phone}或13700000052` : '',
    details,
  }))
}
