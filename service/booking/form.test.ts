/*
 * Books pickups through the service's endpoints and checks the refusals, prices, coupon, energy
 * and reward flags that come back. The tests share one service and one clock, so orders placed by
 * one test stay for those below it, and so does a clock that was moved on. Their order therefore
 * matters: the coupon test advances the day, and the tests after it book a date that still lies
 * ahead.
 */
import { expect, test } from 'vitest'
import { askService, openService, samplePickup } from '../testing'

/**
 * A date and time without an offset is read as local time, so it is nine in the morning in
 * whatever zone the tests run.
 */
const start = new Date('2026-12-24T09:00').getTime()
/**
 * The service gets a function that reads this variable, so a new value moves its clock without
 * opening it again.
 */
let now = start
const service = openService(() => now)

const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)

const order = {
  ...samplePickup,
  brandtime: '10:00',
  brandendtime: '12:00',
  weight: '5-10KG',
}

// Each row spoils one part of a good order. '2027-02-30' has the form of a date but isn't a day.
// '25:00' fails the pattern for times, while '03:00' passes it and is turned away because no
// courier comes then. Equal times are caught by the comparison of end and start.
test.each([
  [{ address: '' }, '请填写上门地址'],
  [{ date: '2026-12-23' }, '上门日期已经过去，请重新选择'],
  [{ date: '' }, '请选择日期'],
  [{ date: '2027-02-30' }, '请选择日期'],
  [{ brandtime: '25:00', brandendtime: '26:00' }, '请选择上门时间段'],
  [{ brandtime: '03:00', brandendtime: '05:00' }, '请选择上门时间段'],
  [{ brandtime: '08:00', brandendtime: '09:00' }, '上门时间已经过去，请重新选择'],
  [{ mobile: '12345' }, '手机号码有误，请填写正确的手机号码'],
  [{ brandtime: '19:00', brandendtime: '19:00' }, '上门时间段的结束时间要晚于开始时间，请重新选择'],
  [{ province: '西藏自治区' }, '您所在的地区暂未开通上门回收，请更换地址'],
])('a booking with %o is refused', async (fault, message) => {
  // The fault is spread last, so its fields replace those of the good order. A refusal arrives as
  // an ordinary reply, not as a rejected promise.
  expect(await ask('form/add', { ...order, ...fault })).toMatchObject({
    isSucess: false,
    message,
  })
})

// The rows follow the fallback in `citys/`: books have their own price in the first province for
// them, take the clothes' price in the next, and get zeros where neither is collected.
test.each([
  ['clothes', '四川省', { lnb: 10, price: 0.5 }],
  ['book', '四川省', { lnb: 1.67, price: 0.5 }],
  // no books are collected there, but the old-for-new form asks in the same words
  ['book', '广西壮族自治区', { lnb: 10, price: 0.5 }],
  ['book', '西藏自治区', { lnb: 0, price: 0 }],
])('whoever asks for %s in %s is told what a kilogram brings', async (type, province, prices) => {
  const { data } = await ask('citys/', { type, province })
  expect(data.welfare).toMatchObject(prices)
})

// The day's card keeps its id from day to day. It counts as used only if an order with that id was
// booked since the card's start, so the order of the 24th no longer blocks it on the 25th.
test('a coupon for twice the coins counts once a day', async () => {
  const { itemid } = (await ask('promotioncoupon/creditdouble')).data
  const coins = { ...order, fixed_type: 'fixed_credit', credit_double_coupon: itemid }
  const booked = await ask('form/add', { ...coins, brandtime: '', brandendtime: '' })
  expect(booked.data.brand_order_id).toMatch(/^\d+$/)
  expect((await ask('promotioncoupon/creditdouble')).data).toBeNull()
  now = start + 86_400_000
  expect((await ask('promotioncoupon/creditdouble')).data).toMatchObject({ itemid })
})

/** An order that can be booked on any day of these tests. */
const later = { ...order, date: '2026-12-30' }

// Form version 2 gets the order's id at the top of the reply, the others inside `data`, hence the
// two ways of reading it below.
test('books that are booked in two steps bring no energy, as their form says; all others do', async () => {
  await ask('aliapp/bind', { authcode: 'forest', bind_energy: 1 })
  const two = await ask('form/add', { ...later, type: 'book', version: 2, weight: '15-30本' })
  const one = await ask('form/add', { ...later, type: 'book', version: 5, weight: '5-30本' })
  const ids = [two.brand_order_id, one.data.brand_order_id]
  const records = await Promise.all(ids.map((id) => ask('brand/orderinfo', { id })))
  expect(records.map(({ data }) => data.can_get_energy)).toEqual([0, 1])
})

test("a team's pickup says that its reward can't be changed", async () => {
  const kinds = ['fixed_star', 'fixed_credit']
  // The bookings run at once, but `Promise.all` keeps the order of `kinds`, so the flags can be
  // compared by position.
  const booked = kinds.map((fixed_type) => ask('form/add', { ...later, fixed_type }))
  const ids = (await Promise.all(booked)).map(({ data }) => data.brand_order_id)
  const records = await Promise.all(ids.map((id) => ask('brand/orderinfo', { id })))
  expect(records.map(({ data }) => data.is_star)).toEqual(['1', '0'])
})

test('what was noted for the courier stands in the record', async () => {
  const { data } = await ask('form/add', { ...later, brandnote: '三楼' })
  const record = await ask('brand/orderinfo', { id: data.brand_order_id })
  expect(record.data.brandnote).toBe('三楼')
})
