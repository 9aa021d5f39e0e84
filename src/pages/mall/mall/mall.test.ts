/*
 * Follows the goods in coins of the mall page through taps on a price tab, visits and a logout,
 * and compares the requests sent with those expected.
 */
import { expect, test, vi } from 'vitest'
import { removeStorage } from '@/platform/storage'
import { sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useMall } from './mall'

/** What the goods in coins were asked for so far, as "tab" or "tab page". */
function asked(): string[] {
  // The goods of the saving zone come from the same endpoint but without `price_section`, so this
  // leaves them out.
  const calls = sent('mall/list').filter(({ price_section }) => price_section)
  return calls.map(({ price_section, page = '' }) => `${price_section} ${page}`.trim())
}

test('a price tab starts its goods anew; only another user brings back the first tab', async () => {
  await logIn()
  const { logic, show } = openPage(useMall)
  await vi.waitFor(() => expect(logic.lNBHG.status.value).toBe('more'))
  expect([logic.sQZQ.value.length, logic.money.value]).toEqual([3, 1280])

  logic.lnbSection(3)
  // The second tap names the tab that is already shown and returns early, hence a single "3 1"
  // below.
  logic.lnbSection(3)
  await vi.waitFor(() => expect(logic.lNBHG.status.value).toBe('more'))
  const prices = logic.lNBHG.items.value.map(({ price }) => Number(price))
  expect(prices.every((price) => price >= 1000 && price < 2000)).toBe(true)

  await show(false)
  await show(true)
  expect(logic.lnbtab.value).toBe(3)
  await show(false)
  removeStorage('key')
  await show(true)
  expect([logic.lnbtab.value, logic.money.value]).toEqual([0, 0])
  // A page number goes along only after a tap or beyond the first page, so the first visit and the
  // logout each leave a bare "0".
  expect(asked()).toEqual(['0', '3 1', '0'])
})
