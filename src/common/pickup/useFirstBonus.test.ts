/*
 * Checks the countdown of `useFirstBonus` across midnight on a faked clock.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { openPage } from '@/testing/openPage'
import { useFirstBonus } from './useFirstBonus'

test('the bonus of a first order goes on for who has its page open at midnight', async () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 24, 23, 59, 59) })
  onTestFinished(() => void vi.useRealTimers())
  const { firstOrderClock } = openPage(useFirstBonus).logic
  // The end is today's midnight plus 25 hours, so 01:00:01 remains now, and 25:00:00 once a new
  // day starts.
  expect(firstOrderClock.value).toBe('01:00:01')
  await vi.advanceTimersByTimeAsync(1000)
  expect(firstOrderClock.value).toBe('25:00:00')
})
