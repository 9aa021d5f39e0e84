/*
 * Builds the sample account's phone orders, dated back from the moment passed in. A row holds what
 * sets an order apart, and the mapping fills in the rest alike.
 */
import { dayText } from '../../../rules/dates'
import type { PhoneOrder } from './orders'

const day = 86_400_000

/** What the sample account has sold, an order in each state. */
export function samplePhoneOrders(now: number): PhoneOrder[] {
  // standsAt is an index into the steps of the order's type: 3 means received for type 1, but
  // inspected for type 2.
  const orders: [days: number, rest: Partial<PhoneOrder> & Pick<PhoneOrder, 'model' | 'price'>][] =
    [
      [1, { model: 25, price: 3940, type: 2, standsAt: 1 }],
      [2, { model: 8, price: 3420, type: 1, standsAt: 2 }],
      [4, { model: 16, price: 1955, type: 1, standsAt: 3 }],
      [5, { model: 38, price: 2110, type: 2, standsAt: 3 }],
      [46, { model: 22, price: 875, type: 1, standsAt: 5 }],
      [120, { model: 45, price: 540, type: 2, isCancelled: true }],
    ]
  // The row is spread last, so that its type wins over the 2 set before it.
  return orders.map(([days, rest], index) => ({
    id: String(620_418_350_712_946 + index * 7919),
    username: 'luniao',
    orderedAt: now - days * day,
    type: 2,
    condition:
      '购买渠道:大陆国行,存储容量:256G,屏幕显示:显示正常,屏幕外观:有细微划痕,边框背板:完好无磕碰,维修情况:无拆修,账号锁:已退出账号,随机配件:包装盒',
    truename: '陈小鹭',
    mobile: '13800000001',
    province: '上海市',
    city: '上海市',
    district: '徐汇区',
    address: '漕溪北路398弄12号1602室',
    exdate: dayText(new Date(now - (days - 1) * day)),
    starttime: '10:00',
    endtime: '12:00',
    ...rest,
  }))
}
