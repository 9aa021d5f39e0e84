/*
 * Checks that the project list still supplies the first open goal when the request for the state
 * of the aid fails.
 */
import { expect, test, vi } from 'vitest'
import { answerWith } from '@/testing/calls'
import { openPage } from '@/testing/openPage'
import { useStrayshow } from './strayshow'

test('a goal counts as reached only when the service says so, not when its answer is missing', async () => {
  answerWith('promotionanimal/show', () => Promise.reject(new Error('lost')))
  const { main, firstOpen } = openPage(useStrayshow, { id: '36' }).logic
  await vi.waitFor(() => expect(main.value).toBeDefined())
  expect(firstOpen.value).toMatchObject({ aid: 'food' })
})
