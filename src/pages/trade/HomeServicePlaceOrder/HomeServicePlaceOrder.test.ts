/*
 * Fills in a whole order for a home visit, lets the clock pass the chosen window, and expects the
 * refusal in a dialog and then a fresh list of windows without it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useHomeServicePlaceOrder } from './HomeServicePlaceOrder'

beforeEach(logIn)
afterEach(() => vi.useRealTimers())

test('a window that has begun is refused as such, and offered no longer', async () => {
  const { logic } = openPage(useHomeServicePlaceOrder, { fatherId: '1', childId: '11' })
  const { answer: visits } = logic.days
  await vi.waitFor(() => expect(visits.value && logic.choose_sku.value).toBeTruthy())
  logic.merchants.position.value = '漕溪北路'
  logic.merchants.latitude.value = 31.19
  logic.merchants.longitude.value = 121.43
  await logic.merchants.refresh()
  logic.phone.value = '13800000001'
  logic.address.value = '漕溪北路398弄12号'
  logic.timeRanges(visits.value![0])

  // Months count from 0, so this is 24 December at 16:00. It is set only after timeRanges took the
  // day's first window, so submit still sends that one.
  vi.setSystemTime(new Date(2026, 11, 24, 16))
  void logic.submit()
  expect(await answerDialog()).toContain('已过')
  const offered = () => Object.values(visits.value![0].time!)
  await vi.waitFor(() => expect(offered()).not.toContain(logic.time.value))
})
