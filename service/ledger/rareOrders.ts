/*
 * Builds the pickups of a second sample account, which cover rare channels, rewards and app keys.
 * Each row of a table gives the age in hours, the step at which the order stands still and the
 * fields that differ from a usual pickup. The function from sampleOrder fills in the rest and
 * works out the prices. Nothing is stored here: the caller gets a new list, with times counted
 * back from `now`.
 */
import type { Settings } from '../../rules/settings'
import type { Order } from './orders'
import { stands } from './road'
import { sampleOrder } from './sampleOrder'

/**
 * In hours, the unit that sampleOrder takes: 1.5 * day is a booking 36 hours ago.
 */
const day = 24
const { booked, accepted, inTransit, signed } = stands

/** The account whose pickups are all of a rare kind. */
export const rareUser = 'qingye'

/** Pickups through partners and campaigns, and from before the rewards had kinds. */
export function rareOrders(now: number, settings: Settings): Order[] {
  const order = sampleOrder(now, settings.appKey)
  // Spread into `more`, so this `fixed_content` is JSON text beside the order's own field of that
  // name, which stays empty.
  const newThing = {
    fixed_content: '{"mid":"7102","mall_title":"纯棉毛巾 吸水不掉毛"}',
    renew_mall_thumb: `${settings.pictureBase}/renewals/7102.png`,
  }
  // A row's `more` replaces the whole object, so fields from several sources have to be joined
  // within the row.
  const orders: [hours: number, standsAt: number, rest: Partial<Order>][] = [
    // booked: what can be changed, and what cancelling would cost
    [1, booked, { isFirst: true, coupon: 'sample' }],
    [2, booked, { channel: 'vivadurazi', weight: '10-30KG', fixed_type: '', more: redPacket }],
    [3, booked, { fixed_type: 'practice_certificate', weight: '8KG以上', more: student }],
    [
      4,
      booked,
      { fixed_type: 'fixed_renew', fixed_content: '7101', more: { gongyi: 1, orderstatus: 1 } },
    ],
    [5, booked, { fixed_type: 'fixed_fufei', appkey: settings.noModifyKey }],
    [6, accepted, { type: 'appliances', weight: '90', fixed_type: '', ...shippedAppliance }],

    [1.5 * day, inTransit, { fixed_type: 'fixed_star', more: { zhengshu_template: 2 } }],
    [1.6 * day, inTransit, { appkey: settings.noCourierKey, fixed_type: '' }],
    [
      3 * day,
      signed,
      { type: 'book', weight: '30本以上', fixed_type: 'fixed_star', more: oldIsland },
    ],

    [
      5 * day,
      signed,
      { fixed_type: 'fixed_fufei', appkey: settings.aliSourceKey, more: redPacket },
    ],
    [9 * day, signed, { fixed_type: 'fixed_renew', fixed_content: '7103' }],
    [11 * day, signed, { fixed_type: 'fixed_renew', fixed_content: '7111' }],
    [15 * day, signed, { fixed_type: 'fixed_axzl', appkey: settings.sfwxSourceKey }],
    [22 * day, signed, { fixed_type: 'fixed_crowd', more: { need_get_heart: 1 } }],
    [30 * day, signed, { fixed_type: 'fixed_ali', more: { fixed_welfare: '支付宝公益1元' } }],
    [41 * day, signed, { fixed_type: 'fixed_qzone', appkey: settings.sfappSourceKey }],
    [
      55 * day,
      signed,
      {
        fixed_type: '',
        appkey: partner,
        more: { is_free: '0', gongyi: 1, is_zmgo: 1, ...newThing },
      },
    ],
    [70 * day, signed, { fixed_type: '', more: { is_normal_animal: 1 } }],
    [90 * day, signed, { fixed_type: 'fixed_fufei', channel: 'fufei', more: beforeKinds }],
    [120 * day, signed, { fixed_type: '', channel: 'szmp', more: { renewstatus: 1 } }],
    [
      150 * day,
      signed,
      { fixed_type: '', channel: 'vivadurazi', more: { vivadurazi_money: '5.6' } },
    ],
    [
      200 * day,
      signed,
      { type: 'appliances', weight: '60', fixed_type: '', more: { remarks: '油烟机' } },
    ],
  ]
  // The number follows from the place in the table: the second row gets 8801061729358859. A row
  // put in between shifts the numbers of all rows after it, so new ones keep the others stable
  // only at the end. `rest` comes last and wins over the account's name and phone.
  return orders.map(([hours, standsAt, rest], index) =>
    order(String(firstNumber + index * 7013), hours, standsAt, {
      username: rareUser,
      truename: '林青叶',
      mobile: '13800000106',
      ...rest,
    }),
  )
}

/**
 * With the small steps added it stays below Number.MAX_SAFE_INTEGER, 9007199254740991, so that the
 * sums are exact before they become text. It may stand below rareOrders since it is read only when
 * that runs.
 */
const firstNumber = 8_801_061_729_351_846

/** A partner without a picture of its own in the app. */
const partner = '3e90b7c41fa6528d'

// its reward stands in a field of its own
const beforeKinds = { fixed_status: 0, envcash: [{ amount: 5.4 }] }
const redPacket = { is_new_zfb_order: 1 }
const student = { student_name: '林小满' }
const oldIsland = { welfarestatus: '{"version":7,"credit_price":8}', credit: 96, hearts: 3 }
/**
 * Spread into its row as a whole, unlike the three above, since it brings a `channel` beside
 * `more`.
 */
const shippedAppliance = {
  channel: 'env_shunfengjiadianhuishou',
  more: { appliances_type: 2, appliances_options: { order_type: 2, attr: '42英寸 · 屏幕完好' } },
}
