/*
 * Checks through the service's endpoints that pickups pay out what they announced, that animals
 * lose a pickup changed to cash, and that energy stops once it is switched off. Each test opens
 * its own service with a clock that reads the variable now. Moving that variable forward is what
 * lets a booked pickup become signed and paid, so the order of asking and moving matters
 * throughout.
 */
import { expect, test } from 'vitest'
import { askService, openService, samplePickup, stepsTo } from '../testing'

/**
 * Without a zone this is read as local time.
 */
const start = new Date('2026-12-24T09:00').getTime()
/**
 * Counts one minute for each step up to 'signed'.
 */
const untilSigned = stepsTo('signed') * 60_000

const clothes = { ...samplePickup, weight: '10-20KG' }
const brand = { ...clothes, channel: 'brand' }
const books = { ...samplePickup, type: 'book', weight: '5-30本' }

test.each([
  ['clothes for coins', { ...clothes, fixed_type: 'fixed_credit' }],
  ['clothes for a red packet', { ...clothes, channel: 'yjhxhb' }],
  ['books in two steps', { ...books, version: 2 }],
  ['clothes for cash', { ...clothes, fixed_type: 'fixed_fufei' }],
  ['clothes for cash by way of a brand', { ...brand, fixed_type: 'fixed_fufei' }],
  ['books for cash', { ...books, fixed_type: 'fixed_fufei' }],
  ['clothes for students', { ...clothes, fixed_type: 'fixed_crowd' }],
  ['clothes for cats', { ...clothes, fixed_type: 'fixed_animal', channel: 'animal_36_litter' }],
])('%s bring for their weight what the order announces', async (_, values) => {
  let now = start
  const service = openService(() => now)
  const ask = (endpoint: string, sent = {}) => askService(service, endpoint, sent)
  const { itemid: coupon } = (await ask('promotioncoupon/creditdouble')).data
  const booked = await ask('form/add', { ...values, credit_double_coupon: coupon })
  // Some bookings answer with the id inside data, others at the top level.
  const id = (booked.data ?? booked).brand_order_id
  // Read before the clock moves, to get the prices as announced; the same order is read again once
  // it is paid.
  const { data: order } = await ask('brand/orderinfo', { id })
  now = start + untilSigned
  const { data: paid } = await ask('brand/orderinfo', { id })

  // parseFloat takes the leading number of the weight and ignores a unit after it.
  const bring = (price: number) => Number.parseFloat(paid.weight) * price
  if (order.fixed_type === 'fixed_fufei') {
    // Cash may differ by less than 0.05; the other kinds must match exactly after rounding.
    expect(paid.fixed_welfare).toBeCloseTo(bring(order.equity_xj_price), 1)
  } else if (order.fixed_type === 'fixed_crowd') {
    expect(paid.hearts).toBe(Math.round(bring(order.equity_heart_price)))
  } else if (order.fixed_type === 'fixed_animal') {
    // The name is fixed because the only case for animals gives litter. At 40 grams for a
    // kilogram, 12 kg would read 猫砂480克.
    expect(paid.fixed_welfare).toBe(`猫砂${Math.round(bring(order.fixed_animal_data.num))}克`)
  } else {
    expect(order.credit_coupon_status).toBe(1)
    // With a fixed_type the announced price is used as it stands; without one, credit_price is
    // still the single price and the coupon's doubling is applied here.
    const price = order.fixed_type
      ? order.equity_lnb_price
      : JSON.parse(order.welfarestatus).credit_price * 2
    expect(paid.credit).toBe(Math.round(bring(price)))
  }
})

test('a pickup for animals that was changed to cash is no help to them', async () => {
  let now = start
  const service = openService(() => now)
  const ask = (endpoint: string, sent = {}) => askService(service, endpoint, sent)
  // Whole answers are compared, so any other value in them that moved with the clock would fail
  // the test too.
  const figures = async () => ({
    project: (await ask('promotionanimal/list')).data[0],
    helpers: (await ask('promotionanimal/user', { id: 36 })).data,
    helped: (await ask('promotionanimal/record', { type: 'newstray' })).data,
    given: (await ask('heart/usercrowdlist')).data,
  })
  const before = await figures()

  const pickup = { ...clothes, fixed_type: 'fixed_animal', channel: 'animal_36_litter' }
  const { brand_order_id: id } = (await ask('form/add', pickup)).data
  const cash = { ...clothes, truename: clothes.name, exdate: clothes.date, id }
  expect((await ask('brand/edit', { ...cash, fixed_type: 'fixed_fufei' })).isSucess).toBe(true)
  now = start + untilSigned
  // Proves that the pickup was really paid; unchanged figures would mean nothing if it were still
  // open.
  expect((await ask('brand/orderinfo', { id })).data.fixed_welfare).toBeGreaterThan(0)
  expect(await figures()).toEqual(before)
})

test('once the energy for the forest is switched off, open pickups bring none', async () => {
  let now = start
  const service = openService(() => now)
  const ask = (endpoint: string, sent = {}) => askService(service, endpoint, sent)
  const energyOf = async (id: string) => (await ask('brand/orderinfo', { id })).data.energy
  await ask('aliapp/bind', { authcode: 'forest', bind_energy: 1 })
  const book = async () => (await ask('form/add', clothes)).data.brand_order_id
  const paid = await book()
  now = start + untilSigned
  const energy = await energyOf(paid)
  // Without this, the last line would also pass if no pickup ever brought energy.
  expect(energy).toBeGreaterThan(0)

  // Booked while energy is still on and signed only after it is switched off. The first pickup,
  // already paid, has to keep its energy.
  const open = await book()
  await ask('user/cancel_app_energy_status')
  now = start + 2 * untilSigned
  expect([await energyOf(paid), await energyOf(open)]).toEqual([energy, 0])
})
