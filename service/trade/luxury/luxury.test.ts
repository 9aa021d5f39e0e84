/*
 * Tests the luxury endpoints on services whose clock the tests set themselves, so that states
 * which depend on elapsed time come without waiting. One order is led from its quote to its
 * payment, the sample orders are watched over two days, and faulty orders have to be refused. The
 * first and last tests share a service and its minutes; the sample test opens its own.
 */
import { expect, test } from 'vitest'
import { luxuryStatus } from '../../../rules/luxury'
import { askService, openService, samplePickup } from '../../testing'

const start = new Date('2026-12-24T09:00').getTime()
let minutes = 0
/**
 * The clock reads minutes at each call, so a plain assignment moves the time.
 */
const service = openService(() => start + minutes * 60_000)

const ask = (action: string, values = {}) => askService(service, `luxury/${action}`, values)

/**
 * An empty string stands for a view that was left without a photo.
 */
const photos = (...kept: string[]) => JSON.stringify(kept.map((picUrl) => ({ picUrl })))
const thing = { category_id: '1002', brand_id: '310', pictures: photos('/a', '/b', '/c') }
const pickup = { ...samplePickup, reserve_time: '2026-12-24 13:00:00' }

test('a thing is sold step by step, and each decision is taken once and in its time', async () => {
  minutes = 0
  const { order_id: id } = (await ask('make_order', thing)).data
  const state = async () => (await ask('order_detail', { id })).data
  expect(await state()).toMatchObject({ status: 0, first_price_min: '' })
  // The order is still asked, and a pick-up can be booked only once it is quoted.
  expect(await ask('reservation_take', { id, ...pickup })).toMatchObject({ isSucess: false })

  minutes = 1
  expect(await state()).toMatchObject({ status: 1, true_price: '' })
  const late = { id, ...pickup, reserve_time: '2026-12-23 13:00:00' }
  expect(await ask('reservation_take', late)).toMatchObject({ isSucess: false, message: /过去/ })
  expect(await ask('reservation_take', { id, ...pickup })).toMatchObject({ isSucess: true })
  expect(await ask('cancel_order', { id })).toMatchObject({ isSucess: false })

  // Two minutes after the booking, the two steps from booked through received to appraised must be
  // over, so this needs a step of a minute at most.
  minutes = 3
  const { status, true_price: price } = await state()
  expect([status, price > 0]).toEqual([13, true])
  const payee = { id, settlement_name: '陈小鹭', settlement_account: '13800000001' }
  expect(await ask('agree_recovery', payee)).toMatchObject({ isSucess: true })
  // The sale has already moved the order past appraised, the one state that allows this.
  expect(await ask('apply_back', { id })).toMatchObject({ isSucess: false })
  minutes = 9
  expect(await state()).toMatchObject({ status: 5, true_price: price })
})

test('sample orders show each state at first, and later none that waits for what is over', async () => {
  let days = 0
  const own = openService(() => start + days * 86_400_000)
  const states = async () => {
    const { data } = await askService(own, 'luxury/order_list', { status: 0 })
    return new Set(data.map(({ status }: { status: number }) => status))
  }
  expect(await states()).toEqual(new Set(Object.values(luxuryStatus)))
  // 0.01 days are 14.4 minutes: enough for the first quote, while the other samples move by whole
  // days.
  days = 0.01
  expect(await states()).not.toContain(luxuryStatus.asked)
  // By now booked and received have both ended at appraised, agreed at paid and returning at
  // returned.
  days = 2
  const { quoted, appraised, paid, returned, cancelled } = luxuryStatus
  expect(await states()).toEqual(new Set([quoted, appraised, paid, returned, cancelled]))
})

// The empty photo is the second of three needed ones. Brand 315 exists, but has a price only for
// 1001 and not for the 1002 ordered here.
test.each([
  ['a photo that is needed', { pictures: photos('/a', '', '/c') }, /照片/],
  ['photos at all', { pictures: 'none' }, /照片/],
  ['a brand that is bought', { brand_id: '315' }, /品牌/],
])('an order without %s is refused', async (_, fault, message) => {
  expect(await ask('make_order', { ...thing, ...fault })).toMatchObject({
    isSucess: false,
    message,
  })
})
