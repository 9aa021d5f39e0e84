/*
 * Checks the timing of the running lottery period with a clock that the tests move by hand.
 * Periods are handed to `showPeriod` directly, while the ones that follow come from a queue behind
 * the mocked `fetch`. A test therefore fills the queue before it moves the clock past a period's
 * end.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openPage } from '@/testing/openPage'
import { type LotteryPeriod, useRunningPeriod } from './lottery'

/**
 * The answers to come, first in, first out; `[]` stands for no further period. Once the queue is
 * empty, an answer carries no `data` at all.
 */
const answers: (LotteryPeriod | [])[] = []
const period = (countdown: number, endcountdown: number, name = 'first'): LotteryPeriod => ({
  open: '2026-12-22 21:00:00',
  countdown,
  endcountdown,
  name,
})

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  vi.mocked(fetch).mockImplementation(async () =>
    Response.json({ isSucess: true, data: answers.shift() }),
  )
})
afterEach(() => vi.useRealTimers())

// The end lies 3 seconds ahead and `afterEnd` adds 1. At 1000 + 2900 = 3900 ms nothing has been
// asked yet; at 4100 ms the second period is there. That one ends after 2 seconds, so the next
// question falls at about 7000 ms, within the last step to 7100 ms.
test('a period gives way to the next one, four seconds after it said three', async () => {
  const { logic } = openPage(useRunningPeriod)
  logic.showPeriod(period(2, 3))
  await vi.advanceTimersByTimeAsync(1000)
  expect(logic.secondsToDraw.value).toBe(1)
  answers.push(period(9, 2, 'second'), [])
  await vi.advanceTimersByTimeAsync(2900)
  expect(fetch).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(200)
  expect([logic.nowList.value?.name, logic.secondsToDraw.value]).toEqual(['second', 9])

  // without another one the card empties
  await vi.advanceTimersByTimeAsync(3000)
  expect(logic.nowList.value).toBeUndefined()
})

test.each([
  ['one that ended before it came', period(0, 0)],
  ['one with times in the past', period(-5, -5)],
  ['a closed one', { ...period(60, 60), is_close: 1 }],
])('%s is shown and asks for nothing', async (_, sent) => {
  // A running period comes first, so that the second call also has to stop a count already under
  // way. The 120 seconds below outlast both that one and the 60 seconds of the closed period.
  const { logic } = openPage(useRunningPeriod)
  logic.showPeriod(period(1, 1))
  logic.showPeriod(sent)
  expect([logic.nowList.value, logic.secondsToDraw.value]).toEqual([sent, 0])
  await vi.advanceTimersByTimeAsync(120_000)
  expect(fetch).not.toHaveBeenCalled()
})

// The first period would ask after about 61 seconds, so 100 seconds without a request show that
// the second replaced its timers. The countdown goes by the clock, not by ticks: 500 - 100 = 400,
// and after 100 more seconds in hiding, with no timer left, 300.
test('no timer outlives a reload, another tab or the page', async () => {
  const { logic, show, close } = openPage(useRunningPeriod)
  logic.showPeriod(period(60, 60))
  logic.showPeriod(period(500, 500))
  await vi.advanceTimersByTimeAsync(100_000)
  expect([logic.secondsToDraw.value, vi.getTimerCount()]).toEqual([400, 2])

  await show(false)
  expect(vi.getTimerCount()).toBe(0)
  await vi.advanceTimersByTimeAsync(100_000)
  await show(true)
  expect(logic.secondsToDraw.value).toBe(300)
  expect(fetch).not.toHaveBeenCalled()
  close()
  expect(vi.getTimerCount()).toBe(0)
})
