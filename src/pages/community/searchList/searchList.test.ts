/*
 * Checks how the search page treats a text that `valle` rejects: one dialog when it appears, no
 * change to the loaded questions, and a fresh search once it is gone.
 */
import { expect, test, vi } from 'vitest'
import { forbiddenText } from '@/common/converter'
import { dialogs } from '@/platform/dialogs'
import { sent } from '@/testing/calls'
import { answerDialog, openPage } from '@/testing/openPage'
import { useSearchList } from './searchList'

test('a text that the service refuses is told of once, and leaves the questions as they are', async () => {
  const { logic } = openPage(useSearchList)
  const { items } = logic.questions
  await vi.waitFor(() => expect(items.value.length).toBeGreaterThan(0))
  logic.KeyValue.value = '"'
  expect(await answerDialog()).toBe(forbiddenText)
  // Old and new text are both rejected, so the watcher stays silent and `more` goes on with the
  // earlier keyword.
  logic.KeyValue.value = '"旧'
  const before = items.value.length
  await logic.questions.more()
  expect(items.value.length).toBeGreaterThan(before)
  expect(dialogs.modals).toEqual([])

  logic.searchKeyword()
  expect(await answerDialog()).toBe(forbiddenText)
  logic.KeyValue.value = '旧'
  await vi.waitFor(() => expect(sent('club/grouplist').at(-1)).toMatchObject({ keyword: '旧' }))
})
