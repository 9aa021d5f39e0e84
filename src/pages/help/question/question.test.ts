/*
 * Checks the tabs and the folding list of common questions: switching, a refused answer, opening
 * and closing, and the way to a guest's own questions. The requests are read from the mocked
 * `fetch` and from `sent`, so order and number of calls can be compared.
 */
import { expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { open } from '@/platform/pages'
import { sent } from '@/testing/calls'
import { openPage } from '@/testing/openPage'
import { useQuestion } from './question'

/** How often the service counted a view. */
const views = () => sent('brand/show').length

test('a change of tab empties the list, and only the last chosen tab fills it', async () => {
  const { logic } = openPage(useQuestion)
  const { items, status } = logic.newList
  await vi.waitFor(() => expect(items.value[0].title).toBe('怎么预约上门回收？'))
  // Opens a question, so that the reset of `curIdx` to -1 by the switch can be seen.
  logic.toggle(0, items.value[0].itemid)

  logic.switchQes(3)
  expect([items.value, logic.curIdx.value, logic.tabName.value]).toEqual([[], -1, '商品问题'])
  // Keeps the promise of the first switch, to be sure that its answer has come before the list is
  // compared.
  const goods = vi.mocked(fetch).mock.results.at(-1)!.value
  logic.switchQes(2)
  await goods
  await vi.waitFor(() => expect(status.value).toBe('end'))
  expect(items.value[0].title).toBe('快递小哥什么时候来？')
})

test('a refused list is a failure under its own tab', async () => {
  const { logic } = openPage(useQuestion)
  const { items, status } = logic.newList
  await vi.waitFor(() => expect(status.value).toBe('end'))
  // Refuses just the next request, which is the one that the switch makes.
  vi.mocked(fetch).mockResolvedValueOnce(Response.json({ is_success: false, message: '稍后再试' }))
  logic.switchQes(1)
  await vi.waitFor(() => expect(dialogs.modals.at(-1)?.content).toBe('稍后再试'))
  dialogs.modals[0].answer(true)
  await vi.waitFor(() => expect(status.value).toBe('failed'))
  expect(items.value).toEqual([])
})

test('one question is open at a time, and only opening counts a view', () => {
  const { logic } = openPage(useQuestion)
  logic.toggle(0, '10491')
  logic.toggle(2, '10493')
  // Two openings count two views; closing the second one below adds none.
  expect([logic.curIdx.value, views()]).toEqual([2, 2])
  logic.toggle(2, '10493')
  expect([logic.curIdx.value, views()]).toEqual([-1, 2])
})

test('a guest is led to the login in place of their questions', () => {
  openPage(useQuestion).logic.ask()
  expect(open).toHaveBeenCalledWith('/pages/login/login', undefined)
})
