/*
 * Makes sample orders in two stages: the outer function fixes the time and the app key, the inner
 * one builds an order from defaults and the fields that differ. The pickup day is that of 24 hours
 * after the booking, so an order booked 22 hours ago is due 2 hours from now.
 */
import { dayText } from '../../rules/dates'
import { pickupPrices } from '../../rules/pickupPrices'
import type { Order } from './orders'

const hour = 3_600_000

/** Gives the function that makes an order booked so many hours ago, which stands still in a state. */
export function sampleOrder(now: number, appkey = '') {
  return (id: string, hours: number, standsAt: number, rest: Partial<Order>): Order => {
    const order = {
      id,
      username: 'luniao',
      bookedAt: now - hours * hour,
      standsAt,
      type: 'clothes',
      appkey,
      channel: 'self',
      weight: '5-10KG',
      truename: '陈小鹭',
      mobile: '13800000001',
      province: '上海市',
      city: '上海市',
      district: '徐汇区',
      address: '漕溪北路398弄12号1602室',
      exdate: dayText(new Date(now + (24 - hours) * hour)),
      brandtime: '10:00',
      brandendtime: '12:00',
      brandnote: '',
      fixed_type: 'fixed_credit',
      fixed_content: '',
      gongyi_heart_to_credit: '0',
      coupon: '',
      isFirst: false,
      hasEnergy: false,
      ...rest,
    } as const
    // Priced after `rest` is merged, so that a changed type or weight counts. The `!` needs a
    // combination for which pickupPrices has an answer.
    return { ...order, prices: pickupPrices(order)! }
  }
}
