/*
 * Makes the luxury orders that the sample account starts with. Ages in days are turned into times
 * before now, and no status is written down: it follows from the decision, its age and the pace,
 * so the figures below have to be chosen to give the state that is wanted.
 */
import { minuteText } from '../../../rules/dates'
import type { Decision, LuxuryOrder } from './orders'

const day = 86_400_000

const contact = {
  truename: '陈小鹭',
  mobile: '13800000001',
  province: '上海市',
  city: '上海市',
  district: '徐汇区',
  address: '漕溪北路398弄12号1602室',
}
const payee = { name: '陈小鹭', account: '138****0001' }

/** What the sample account sells or has sold: at first an order in each state, which then go on. */
export function sampleLuxuryOrders(now: number): LuxuryOrder[] {
  // The last figure is the age of the decision, which is otherwise as old as the order. With 0,
  // the thing ordered 6 days ago was sold just now and is still agreed.
  const orders: [
    days: number,
    decision: Decision,
    category: string,
    brand: number,
    remark: string,
    decided?: number,
  ][] = [
    [0, 'ask', '1003', 317, '结婚时买的，戴过几次。'],
    [0.1, 'send', '1002', 316, ''],
    [1.2, 'send', '1001', 305, '表带换过。'],
    [2, 'ask', '1002', 310, '2022年专柜购入，有防尘袋和发票，肩带有一点磨损。'],
    [4, 'send', '1001', 311, '盒子和保卡都在，走时正常。'],
    [6, 'sell', '1002', 304, '用过两年，五金无划痕。', 0],
    [9, 'takeBack', '1003', 309, '', 0],
    [63, 'sell', '1001', 307, '单表，没有盒子。'],
    [140, 'takeBack', '1002', 301, '内衬有一处笔迹。'],
    [200, 'cancel', '1003', 313, ''],
  ]
  // At a pace of a day, 0.1 days after sending is booked, 1.2 is received, and 4 stops at
  // appraised, the end of that road.
  return orders.map(([days, decision, category, brand, remark, decided = days], index) => {
    const orderedAt = now - days * day
    // A thing that was only quoted or cancelled was never fetched, so it gets no contact or
    // pick-up time.
    const isSent = decision !== 'ask' && decision !== 'cancel'
    return {
      id: String(730_218_540_617 + index * 7717),
      username: 'luniao',
      orderedAt,
      decision,
      decidedAt: now - decided * day,
      // a first quote takes but minutes
      ...(decision !== 'ask' && { pace: day }),
      category,
      brand,
      remark,
      pictures: [1, 2, 3].map((view) => `luxury/${category}-${view}.png`),
      ...(isSent && { contact, takeTime: minuteText(orderedAt + day) }),
      ...(decision === 'sell' && { payee }),
    }
  })
}
