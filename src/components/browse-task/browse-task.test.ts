/*
 * Checks with a faked clock that a browsing task of fifteen seconds stays open just short of its
 * time and is completed once the time has passed.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { user } from '@/common/user'
import { dialogs } from '@/platform/dialogs'
import { back, open, stack } from '@/platform/pages'
import { logIn, openPage } from '@/testing/openPage'
import { useBrowseTask } from './browse-task'

beforeEach(() => vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] }))
afterEach(() => vi.useRealTimers())

test('fifteen seconds of browsing earn one card in each period', async () => {
  await logIn()
  const { logic } = openPage(() => useBrowseTask(15, () => 'period-1'))
  vi.advanceTimersByTime(14_900)
  logic.goBack()
  expect([logic.isCompleted.value, logic.progressPercent.value < 100]).toEqual([false, true])
  expect(back).not.toHaveBeenCalled()

  // a minute in the background, then the first tick
  vi.setSystemTime(Date.now() + 60_000)
  // Moving the system time fires no interval, so this advance brings the first tick, which finds
  // far more than fifteen seconds gone; progress still stops at 100.
  vi.advanceTimersByTime(1000)
  expect([logic.isCompleted.value, logic.progressPercent.value]).toEqual([true, 100])
  expect(fetch).toHaveBeenCalledTimes(2)
})
