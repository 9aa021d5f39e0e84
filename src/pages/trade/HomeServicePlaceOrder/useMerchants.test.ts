/*
 * Checks how quotes become a price text, and which merchants useMerchants chooses by itself, by
 * hand and after a restart. Position and fetch are replaced, so the distances alone decide the
 * outcome.
 */
import { expect, test, vi } from 'vitest'
import { getPosition } from '@/platform/position'
import { openPage } from '@/testing/openPage'
import { priceRange, useMerchants } from './useMerchants'

vi.mock('@/platform/position', () => ({ getPosition: vi.fn() }))

// Prices are compared as numbers, which drops trailing zeros: "80.00" and "120" give 80-120.
test.each([
  [['80.00', '120'], '80-120'],
  [['80', '80.00'], '80-80'],
  [['99.50'], '99.5'],
  [[], ''],
])('the prices %o read %s', (prices, text) => {
  expect(priceRange(prices.map((total_price) => ({ total_price })))).toBe(text)
})

test('merchants up to 15 kilometres away are chosen; prices of another item are gone at once', async () => {
  vi.mocked(getPosition).mockResolvedValue({ latitude: 31, longitude: 121 })
  const answer = (...distances: string[]) => {
    const list = distances.map((distance) => ({ poi_id: distance, distance, total_price: '80' }))
    vi.stubGlobal('fetch', async () => new Response(JSON.stringify({ data: { list } })))
  }
  answer('2.00', '15.00', '15.01')
  const { logic } = openPage(() => useMerchants(() => '1'))
  await logic.refresh()
  const chosen = () => logic.check_pre_list.value.map(({ poi_id }) => poi_id)
  expect(chosen()).toEqual(['2.00', '15.00'])
  // The first tap removes 2.00 and the second appends 15.01, which leaves two of three chosen, so
  // checkAll is false.
  logic.checkShop(logic.pre_list.items.value[0])
  logic.checkShop(logic.pre_list.items.value[2])
  expect([chosen(), logic.checkAll.value]).toEqual([['15.00', '15.01'], false])

  answer('3.00')
  // Not awaited yet, because the old merchants and prices must be gone before the new answer
  // arrives.
  const asking = logic.refresh()
  expect([logic.pre_list.items.value, logic.price.value]).toEqual([[], ''])
  await asking
  expect(chosen()).toEqual(['3.00'])
})
