/*
 * Checks the rules that can change between placing an order and paying for it, and what counts as
 * an exchange. The clock stands still, and both tests share one store and one buyer, so orders of
 * the first are still there in the second.
 */
import { expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { change } from '../api'
import { newUser, users } from '../ledger/users'
import { openStore } from '../testing'
import { giveCoupon } from './coupons'
import { goods } from './goods'
import { countGoods, type NewLine, placeLines } from './orders'
import { payments } from './payments'

const now = Date.parse('2026-12-01T10:00:00')

const store = openStore(() => now)
const surroundings = { store, settings: readSettings({}) }
const buyer = newUser(store.chance, now)
store.change(() => users(store).push({ ...buyer }))
/**
 * Blank fields stand in for whatever a test doesn't care about, and the answer is the id of the
 * order.
 */
const place = (line: Partial<NewLine>) =>
  change(surroundings, (call) =>
    placeLines(call, buyer, [{ mallid: '', title: '', thumb: '', ...line }]),
  )

test('what was bought meanwhile can no longer be paid for', () => {
  const due = (id: string) => change(surroundings, (call) => payments.due(call, id))
  const pay = (id: string) => change(surroundings, (call) => payments.paid(call, id))

  const { itemid: mallid, limit: number } = goods.find(({ limit }) => limit)!
  // Both orders take the whole limit and can be placed, as neither is paid. Paying the first uses
  // the limit up, so the second fails when its sum is asked for.
  const [first, second] = [1, 2].map(() => place({ mallid, number }))
  expect(due(first)).toBe(0)
  pay(first)
  expect(() => due(second)).toThrow('超出限购数量')
  expect(() => due(place({ price: 5_000_000 }))).toThrow('鹭鸟币余额不足！')

  const { id: coupon } = change(surroundings, (call) => giveCoupon(call, buyer, 'pickup'))
  const [discounted, waiting] = [1, 2].map(() => place({ coupon }))
  pay(discounted)
  const text = '这张优惠券已经不能使用了，请关闭这笔订单，再重新下单'
  expect(() => due(waiting)).toThrow(text)
})

test('a prize or gift is no exchange', () => {
  const exchanged = () => change(surroundings, (call) => countGoods(buyer, call, '2026-11-23'))
  // Read first and not taken as 0, because of the earlier orders. A line without a price leaves it
  // alone, one at 100 adds one.
  const before = exchanged()
  place({ status: '2' })
  expect(exchanged()).toBe(before)
  place({ status: '2', price: 100 })
  expect(exchanged()).toBe(before + 1)
})
