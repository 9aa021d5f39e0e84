/*
 * Runs the logic of the order page against the test setup's answers and checks the offer to give
 * cash away, the puzzle announcement and what a guest can do. The page loads on its own once
 * opened, so the tests wait for values instead of calling the loaders. The last table checks the
 * price text without a page.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { loginExpired } from '@rules/answers'
import type { OrderDetail } from '@rules/orderRecord'
import { globalState } from '@/common/state'
import { open } from '@/platform/pages'
import { removeStorage } from '@/platform/storage'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useJlshow } from './jlshow'
import { getPriceText } from './texts'

const cashOrder = '4820716935102846'
const puzzleOrder = '7702518436902175'

beforeEach(logIn)

async function openOrder(id: string, query = {}) {
  const page = openPage(useJlshow, { id, ...query })
  await vi.waitFor(() => expect(page.logic.main.value).toBeDefined())
  return page
}

test('a booked cash order can be given away until the offer is closed', async () => {
  const { logic, show } = await openOrder(cashOrder, { channelId: 'poster' })
  expect(globalState.channelId).toBe('poster')
  expect(logic.canGive.value).toBe(true)

  const order = logic.main.value!
  // Each change breaks a single condition of the offer, and spreading it over the original order
  // keeps the changes from adding up.
  for (const change of [
    { type: 'book' },
    { channel: 'meituan' },
    { statustext: '已受理' },
    { fixed_type: 'fixed_credit' },
  ]) {
    logic.main.value = { ...order, ...change }
    expect(logic.canGive.value, JSON.stringify(change)).toBe(false)
  }

  logic.gyEquityFlag.value = false
  await show(false)
  await show(true)
  // The last change is still in main, so equality with the original proves that the reload has
  // arrived. After that only the closed flag can keep the offer away.
  await vi.waitFor(() => expect(logic.main.value).toEqual(order))
  expect(logic.canGive.value).toBe(false)
})

test('a new piece of the puzzle is announced once', async () => {
  const first = await openOrder(puzzleOrder)
  await vi.waitFor(() => expect(first.logic.mapbox.value).toBe(true))
  expect(first.logic.nft.value).toBe(true)

  const second = await openOrder(puzzleOrder)
  // The flags for the piece and its announcement are set together, so waiting for the first
  // ensures that the false below is an answer and not the initial value.
  await vi.waitFor(() => expect(second.logic.nft.value).toBe(true))
  expect(second.logic.mapbox.value).toBe(false)
})

test('a guest sees six goods but not the order, and logs in to become a partner', async () => {
  // Undoes the login that ran before the test.
  removeStorage('key')
  const { logic } = openPage(useJlshow, { id: cashOrder })
  await vi.waitFor(() => expect(logic.refusal.value).toBe(loginExpired))
  // The goods load apart from the order, so its refusal doesn't hold them back.
  await vi.waitFor(() => expect(logic.textdata.value).toHaveLength(6))
  expect(logic.main.value).toBeUndefined()
  // The same call is made as a guest and again after logging in; the routes below show the login
  // page first, then the partner page.
  logic.incomeHhr()
  await logIn()
  logic.incomeHhr()
  const routes = vi.mocked(open).mock.calls.map(([route]) => route)
  expect(routes).toEqual(['/pages/login/login', '/pages/lnzCome/lnzCome'])
})

// The price is multiplied by both ends of the range: 0.75 for 5-10KG makes 3.75-7.50, while whole
// results such as 4-8 have no decimals. The raised case adds 30 percent: 0.6 becomes 0.78, hence
// 7.80-15.60. Without a price or a weight the text is 0.
test.each<[price: unknown, weight: unknown, text: string, isRaised?: number]>([
  [0.8, '5-10KG', '4-8'],
  ['0.75', '5-10KG', '3.75-7.50'],
  [1.2, '50KG以上', '60'],
  [0.66, '10-20KG', '6.60-13.20'],
  [0.6, '8KG', '4.80'],
  [0.6, '10-20KG', '7.80-15.60', 1],
  [undefined, '5-10KG', '0'],
  [0.6, '', '0'],
])('%s yuan for %s make %s', (price, weight, text, isRaised) => {
  const order = { equity_xj_price: price, weight, search_cash_status: isRaised }
  expect(getPriceText(order as OrderDetail)).toBe(text)
})
