/*
 * Checks the pure helpers behind a pickup's card: its buttons, derived texts, charity amounts,
 * reward icons and footers. Each order starts from one booked pickup of clothes, and a case
 * overrides only the fields it is about. The expected lists are compared in order, so moving a
 * button or an icon breaks a test just as losing one does.
 */
import { expect, test } from 'vitest'
import { needsPhoto, type OrderRecord, weightText } from '@rules/orderRecord'
import { globalState } from '@/common/state'
import { buttonsOf, charityAmount, dateComputed, footersOf, rewardIcons } from './pickupCard'

/**
 * Carries the running app's own key, because an order with another key never shows a red packet.
 */
const order = (values: Partial<OrderRecord>): OrderRecord => ({
  id: 1,
  appkey: globalState.appkey,
  status: 0,
  statustext: '',
  type: 'clothes',
  ...values,
})

test.each<[Partial<OrderRecord>, string]>([
  [{ status: 0 }, '修改/取消订单 炫耀一下'],
  [{ status: 0, type: 'appliances' }, '取消订单 炫耀一下'],
  [{ status: 101 }, '取消订单 炫耀一下'],
  [{ status: 102 }, '催促一下 炫耀一下'],
  [{ status: 103, need_get_heart: '1' }, '炫耀一下 领取爱心'],
  [{ status: 104, iscomment: '0' }, '炫耀一下 立即评价'],
  [{ status: 104, iscomment: 1 }, '炫耀一下'],
  [{ status: 110 }, '删除订单 再次预约'],
  [{ status: 200 }, ''],
])('an order offers what its state allows, be the code a number or a text: %o', (values, texts) => {
  for (const status of [values.status!, String(values.status)]) {
    const buttons = buttonsOf(order({ ...values, status }))
    expect(buttons.map(({ text }) => text).join(' ')).toBe(texts)
  }
})

test('texts that follow from the fields', () => {
  const day = { exdate: '2023-05-07', brandweek: '周日', brandtime: '10:00-12:00' }
  expect(dateComputed(order(day))).toBe('5月7日\n(周日)\n10:00-12:00')
  expect(['5-20KG', 'undefined', '10-20KG', undefined].map(weightText)).toEqual([
    '约8~40件',
    '约40件以上',
    '10-20KG',
    '',
  ])
  // Ranges come first, then single weights on both sides of the 5 and 10 kilogram limits. The
  // empty text counts as 0 kilograms and gives 0.3.
  const weights = ['50KG以上', '5-10KG', '10-20KG', '4KG', '8KG', '12KG', '']
  expect(weights.map(charityAmount)).toEqual([3, 2, 3, 0.3, 2, 3, 0.3])
  const heavy = { weight: '50KG以上' }
  expect(needsPhoto(order({ ...heavy, statustext: '接货中' }))).toBe(true)
  expect(needsPhoto(order({ ...heavy, statustext: '运输中' }))).toBe(false)
})

test('gifts and red packets are announced first, and lead to the card pack later', () => {
  const packet = { orderstatus: '1', receive_redpacket_status: 1 }
  const gift = { fixed_type: 'fixed_renew', renewstatus: '1', gongyi: 1 }
  const names = (values: Partial<OrderRecord>) => rewardIcons(order(values)).map(({ name }) => name)
  const places = (values: Partial<OrderRecord>) =>
    footersOf(order(values)).map(({ query }) => query)

  expect(names({ ...packet, ...gift })).toEqual(['红包', '福利', '公益'])
  // Another app's key drops the red packet, and a gift without a renewal gets no icon.
  expect(names({ ...packet, appkey: 'other', renewstatus: 1 })).toEqual([])
  // The order is still booked, so its rewards are icons and not yet footers.
  expect(places({ ...packet, ...gift })).toEqual([])
  expect(places({ ...packet, ...gift, status: 103, weight_status: 1 })).toEqual([
    { index: '2' },
    { index: '1', entityTab: '1' },
  ])
  // Without a renewal the gift doesn't wait for collection; a renewstatus of 2 selects tab 1, and
  // cancelling removes the footer.
  expect(places({ renewstatus: 2 })).toEqual([{ index: '1', entityTab: '1' }])
  expect(places({ renewstatus: 2, status: 110 })).toEqual([])
})
