/*
 * Checks when a page's content is asked for again and which answers still count. The tests switch
 * the connection off and on or hold answers back, then look at what reached take. A lost answer is
 * one that comes as undefined.
 */
import { nextTick } from 'vue'
import { expect, test, vi } from 'vitest'
import { isAnswered } from '@/platform/connection'
import { openPage } from '@/testing/openPage'
import { PageLeft } from './leaving'
import { loadOnShow } from './loadOnShow'

test('what got lost is asked for again once the connection is back, and nothing else', async () => {
  const lost = vi.fn<() => Promise<string | undefined>>(async () => undefined)
  const there = vi.fn(async () => 'here')
  const take = vi.fn()
  openPage(() => [loadOnShow(lost, take), loadOnShow(there, () => {})])
  isAnswered.value = false
  // The watcher must see the connection gone first; without this tick both changes would merge
  // into none.
  await nextTick()
  lost.mockResolvedValue('late')
  isAnswered.value = true
  await vi.waitFor(() => expect(take).toHaveBeenCalledExactlyOnceWith('late'))
  expect([lost, there].map(({ mock }) => mock.calls.length)).toEqual([2, 1])
})

test('an answer that shows the connection to be back counts itself, though others still get lost', async () => {
  const ask = vi.fn(async (): Promise<string | undefined> => undefined)
  const take = vi.fn()
  const { logic: load } = openPage(() => loadOnShow(ask, take))
  isAnswered.value = false
  await nextTick()
  // The connection returns while this answer is on its way. Were the earlier loss still noted, a
  // new question would start and outdate "here".
  ask.mockImplementationOnce(async () => {
    isAnswered.value = true
    await nextTick()
    return 'here'
  })
  await load()
  expect(take).toHaveBeenCalledExactlyOnceWith('here')
})

test('a tap waits for the answer on its way, asks again for a lost one, and ends with its visit', async () => {
  // Answers are kept in the order of the questions, so the index tells which question gets its
  // answer.
  const answers: ((answer?: string) => void)[] = []
  const ask = () => new Promise<string | undefined>((resolve) => answers.push(resolve))
  const take = vi.fn()
  const { logic: load, show } = openPage(() => loadOnShow(ask, take))
  const first = load.untilKnown()
  // Called with nothing, it stands for a lost answer, so the next untilKnown has to ask again.
  answers[0]()
  await first
  const second = load.untilKnown()
  answers[1]('here')
  await second
  expect(take).toHaveBeenCalledExactlyOnceWith('here')

  void load()
  const isKnown = vi.fn()
  const third = load.untilKnown().then(isKnown)
  // as once the connection is back
  void load()
  answers[2]('an earlier one')
  // By now any early end of the wait would show: the third answer is outdated by the fourth
  // question.
  await new Promise((resolve) => setTimeout(resolve))
  expect(isKnown).not.toHaveBeenCalled()
  answers[3]('the last')
  await third
  expect(take).toHaveBeenLastCalledWith('the last')

  void load()
  const left = load.untilKnown()
  await show(false)
  await show(true)
  // Hiding the page has outdated this question, so the tap fails although the page is back.
  answers[4]('an earlier one')
  await expect(left).rejects.toThrow(PageLeft)
})
