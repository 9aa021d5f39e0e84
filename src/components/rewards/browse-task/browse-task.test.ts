/*
 * Runs the browsing timer under a faked clock and checks when its report leaves and where the
 * finished badge leads. Each page is opened for 15 seconds and period 88, and the sent reports are
 * counted by their endpoint.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { listen } from '@/platform/events'
import { back, open, stack } from '@/platform/pages'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useBrowseTask } from './browse-task'

// Timeouts stay real, so only the page's interval and the clock it reads are driven by hand.
beforeEach(() => vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] }))
afterEach(() => vi.useRealTimers())

const browse = () => openPage(() => useBrowseTask(15, () => '88'))
const reports = () => sent('promotionhighworth/send_odds_card')

test('fifteen seconds of browsing are reported once, also after time in the background', async () => {
  await logIn()
  const { logic, close } = browse()
  vi.advanceTimersByTime(14_900)
  logic.goBack()
  expect(logic.progressPercent.value).toBeLessThan(100)
  expect(back).not.toHaveBeenCalled()

  // The clock jumps a minute without a tick. The next tick, at 75 s since the start, would make
  // 500 percent, which the cap holds at 100.
  vi.setSystemTime(Date.now() + 60_000)
  vi.advanceTimersByTime(1000)
  expect([logic.isCompleted.value, logic.progressPercent.value]).toEqual([true, 100])
  expect(reports()).toHaveLength(1)
  close()
  expect(vi.getTimerCount()).toBe(0)
})

// The guest's timer has ended before the login, so it can't report late; the second page's timer
// stops when it closes.
test('a guest finishes without a report, and a page left early reports nothing', async () => {
  browse()
  vi.advanceTimersByTime(15_000)
  await logIn()
  browse().close()
  vi.advanceTimersByTime(15_000)
  expect(reports()).toHaveLength(0)
})

test('the finished badge leads back, or to the lottery where nothing lies below', async () => {
  const { logic } = browse()
  vi.advanceTimersByTime(15_000)
  const page = { id: '', route: '', query: {} }
  stack.value = [page, page]
  await logic.goBack()
  expect(back).toHaveBeenCalledOnce()

  stack.value = [page]
  const ended = vi.fn()
  const stop = listen('browseShequn', ended)
  await logic.goBack()
  stop()
  expect(open).toHaveBeenCalledWith('/pages/gjzdetail/gjzdetail', { actid: '88' })
  expect(ended).toHaveBeenCalledWith('')
})

test('a report whose answer got lost is sent again before the way back', async () => {
  await logIn()
  const { logic } = browse()
  answerWith('promotionhighworth/send_odds_card', () => Promise.reject(new Error('lost')))
  // The async variant lets the rejected answer settle, so the loss is noted before the tap.
  await vi.advanceTimersByTimeAsync(15_000)
  await logic.goBack()
  expect(reports()).toHaveLength(2)
})
