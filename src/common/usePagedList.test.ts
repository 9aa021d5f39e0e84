/*
 * Drives the paged list without a page, against askers that the test controls. One helper collects
 * the pending calls, so answers can be given late or in another order. Where a page comes as
 * undefined, the list has to treat it as failed.
 */
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { isAnswered } from '@/platform/connection'
import { usePagedList } from './usePagedList'

/** A service of which the test decides when and how it answers. */
function slowService() {
  const calls: { page: number; answer: (items?: string[]) => void }[] = []
  const askPage = (page: number) =>
    new Promise<string[] | undefined>((answer) => calls.push({ page, answer }))
  return { calls, askPage }
}

test('a page that failed is asked for again and none is skipped', async () => {
  const { calls, askPage } = slowService()
  const list = usePagedList(askPage, { pageSize: 2 })
  const answers = [['a', 'b'], undefined, ['c', 'd'], ['e']]
  const seen: string[] = []
  for (const answer of answers) {
    const asked = list.more()
    // The call before has set the status to loading, so this one returns without asking.
    void list.more()
    calls.at(-1)!.answer(answer)
    await asked
    seen.push(`${calls.at(-1)!.page} ${list.status.value}`)
  }
  // Page 2 is asked for twice as its first answer was undefined; page 3 brings one item where two
  // fill a page, which ends the list.
  expect(seen).toEqual(['1 more', '2 failed', '2 more', '3 end'])
  expect(list.items.value).toEqual(['a', 'b', 'c', 'd', 'e'])

  const refreshed = list.refresh()
  calls.at(-1)!.answer()
  await refreshed
  expect(list.status.value).toBe('end')
})

test('an answer for an older filter is dropped', async () => {
  const { calls, askPage } = slowService()
  const list = usePagedList(askPage)
  const older = list.restart()
  const newer = list.restart()
  calls[1].answer(['new'])
  // Its turn is no longer the newest, so it must change nothing although it comes last.
  calls[0].answer(['old'])
  await Promise.all([older, newer])
  expect(list.items.value).toEqual(['new'])
})

test('coming back asks for the pages reached, and shows them in one piece', async () => {
  const pages = [['a'], ['b'], ['c']]
  const list = usePagedList(async (page) => pages[page - 1])
  await list.more()
  await list.more()
  pages[0] = ['A']
  const refreshed = list.refresh()
  expect(list.items.value).toEqual(['a', 'b'])
  await refreshed
  expect(list.items.value).toEqual(['A', 'b'])
  pages.length = 0
  await list.refresh()
  expect([list.items.value, list.status.value]).toEqual([['A', 'b'], 'more'])

  // what didn't come then comes by itself once the connection is back
  isAnswered.value = false
  // Lets the watcher see the loss; set back within the same flush, the value would look unchanged
  // and nothing would be asked.
  await nextTick()
  pages.push(['AA'], ['b'])
  isAnswered.value = true
  await vi.waitFor(() => expect(list.items.value).toEqual(['AA', 'b']))
})
