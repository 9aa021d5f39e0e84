/*
 * Lets an officer's second request fail once, after the programme has arrived, and checks that the
 * page reports a failure instead of showing the programme without its code.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useRecommend } from './recommend'

beforeEach(logIn)

test('an officer whose code got lost can ask again, and is not invited to become one', async () => {
  let isLost = true
  answerWith('envcash/recommend_info', async (serve, { is_tjg }) => {
    const answer = await serve()
    // Only the request without is_tjg gets lost, so the programme still comes through on each try.
    if (!is_tjg && isLost) throw new Error('lost')
    return answer
  })
  const { logic } = openPage(useRecommend)
  await vi.waitFor(() => expect(logic.hasFailed.value).toBe(true))
  expect([logic.shown.value, sent('envcash/recommend_info')]).toMatchObject([
    undefined,
    [{ is_tjg: '1' }, { username: 'luniao' }],
  ])

  isLost = false
  void logic.load()
  await vi.waitFor(() => expect(logic.shown.value).toBeDefined())
  const { code, thumb } = logic
  expect(code.value).toBe('620318')
  // Nine pictures make three rows of three.
  expect(thumb.value.map((group) => group.length)).toEqual([3, 3, 3])
})
