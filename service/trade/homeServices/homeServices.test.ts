/*
 * Runs orders for home services through a local service, from refusals to payment and cancelling.
 * All tests share one service and one clock, which moves only when a test changes `minutes`, so
 * they depend on what the tests before them left there. Payment goes the app's way: a signature
 * for the sum first, then the signed text to the pay address.
 */
import { expect, test } from 'vitest'
import { askService, openService } from '../../testing'

/**
 * An hour before the first window, so that the one in `order` is still open.
 */
const start = new Date('2026-12-24T08:00').getTime()
let minutes = 0
const service = openService(() => start + minutes * 60_000)

const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)

const order = {
  sku_id: 1301,
  mobile: '13800000001',
  address: '5号楼301',
  latitude: 31.2,
  longitude: 121.4,
  poi_set: '502,501',
  reserve_time: '2026-12-24星期四09:00-11:00',
}

// Each case spoils one field of a valid order; the third names the day before the clock's, which
// is never offered.
test.each([
  [{ mobile: '' }, /手机/],
  [{ reserve_time: '' }, /时间/],
  [{ reserve_time: '2026-12-23星期三09:00-11:00' }, /时间/],
  [{ poi_set: '' }, /商家/],
])('an order with %o is refused', async (fault, message) => {
  minutes = 0
  const reply = await ask('housekeep/make_order', { ...order, ...fault })
  expect(reply).toMatchObject({ isSucess: false, message })
})

test('a service costs what its merchant quoted, once and after it was accepted', async () => {
  minutes = 0
  const id = (await ask('housekeep/make_order', order)).data
  const price = async () =>
    (await ask('housekeep/order_detail', { out_trade_no: id })).data.orderInfo
  const sign = (total_amount: number) =>
    ask('alisign/get_sign', { out_trade_no: id, subject: '清洗', total_amount, order_type: 2 })
  const { true_price } = await price()
  // At minute 0 no merchant has accepted yet, so even the right sum gets no signature.
  expect(await sign(true_price)).toMatchObject({ isSucess: false })

  minutes = 1
  // One yuan less than the price is refused, though the order can now be paid.
  expect(await sign(true_price - 1)).toMatchObject({ isSucess: false })
  const body = (await sign(true_price)).data.sign
  const pay = () => service.request('/alipay/pay', { method: 'POST', body })
  expect((await pay()).ok).toBe(true)
  // Once paid, the order has nothing due, and it can't be cancelled either.
  expect(await sign(true_price)).toMatchObject({ isSucess: false })
  expect(await ask('housekeep/cancel_order', { out_trade_no: id })).toMatchObject({
    isSucess: false,
  })
  minutes = 2
  expect(await price()).toMatchObject({ order_status: 3, qln_pay_status: 1 })
})

test('a cancelled service costs nothing', async () => {
  const id = (await ask('housekeep/make_order', { ...order, remark: 'x' })).data
  // Moves on from wherever the clock stands, so that the order is a minute old when it is
  // cancelled.
  minutes += 1
  await ask('housekeep/cancel_order', { out_trade_no: id })
  // 79 is the true price, that of the nearer merchant 501.
  const values = { out_trade_no: id, subject: '清洗', total_amount: 79 }
  expect(await ask('alisign/get_sign', values)).toMatchObject({ isSucess: false })
})
