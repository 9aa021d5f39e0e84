/*
 * Runs the retry loop on fake timers with a stubbed `document`, flipping the shared `isAnswered`
 * by hand to play a lost and a regained connection.
 */
import { nextTick, watch } from 'vue'
import { expect, onTestFinished, test, vi } from 'vitest'
import { askUntilAnswered, isAnswered } from './connection'

test('the app asks by itself until it is answered: less and less often, and only in front', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const screen = { hidden: false, addEventListener: vi.fn() }
  vi.stubGlobal('document', screen)
  const ask = vi.fn(async () => {})
  askUntilAnswered(ask)
  isAnswered.value = false
  // The watcher runs only after this tick, and it starts the first wait.
  await nextTick()
  const calls: number[] = []
  for (const seconds of [2, 4, 8, 8]) {
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    calls.push(ask.mock.calls.length)
  }
  // Tries fall at 2, 6 and 14 seconds; the next is due at 30, so the check at 22 still counts
  // three.
  expect(calls).toEqual([1, 2, 3, 3])

  screen.hidden = true
  await vi.advanceTimersByTimeAsync(600_000)
  expect(ask).toHaveBeenCalledTimes(3)
  screen.hidden = false
  ask.mockImplementation(async () => void (isAnswered.value = true))
  // The stub sends no events, so the `visibilitychange` listener is called by hand; it asks at
  // once.
  screen.addEventListener.mock.calls[0][1]()
  await vi.advanceTimersByTimeAsync(600_000)
  expect(ask).toHaveBeenCalledTimes(4)
})

test('a page whose own request never gets through is not tried without end', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  vi.stubGlobal('document', { hidden: false, addEventListener: vi.fn() })
  const ask = vi.fn(async () => void (isAnswered.value = true))
  askUntilAnswered(ask)
  const stop = watch(isAnswered, (isBack) => {
    if (isBack) setTimeout(() => (isAnswered.value = false), 50)
  })
  onTestFinished(stop)
  isAnswered.value = false
  await vi.advanceTimersByTimeAsync(600_000)
  // Losses this close together keep doubling the wait up to a minute; starting again at 2 seconds
  // would give nearly 300 calls.
  expect(ask.mock.calls.length).toBeLessThan(20)
})
