/*
 * Checks how unread message counts are cleared: the badge totals may change only after the service
 * agrees, a clearing with nothing unread sends no request, and a slow count must not undo a
 * clearing. Both tests run logged in and read the shared `badges` and `dialogs`, replacing single
 * answers of `fetch` where the outcome depends on them.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { badges } from '@/common/badges'
import { dialogs } from '@/platform/dialogs'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useXxzx } from './xxzx'

beforeEach(logIn)

test('clearing counts once the service has done it, and a second one has nothing to do', async () => {
  const { logic, show } = openPage(useXxzx)
  await vi.waitFor(() => expect(badges.messages).toBe(4))
  expect(Object.values(badges.messagesByType).map(Number)).toEqual([1, 1, 1, 1])

  vi.mocked(fetch).mockResolvedValueOnce(Response.json({ isSucess: false, message: '系统繁忙' }))
  const refused = logic.clearMessage()
  expect(await answerDialog()).toBe('系统繁忙')
  await refused
  expect([badges.messages, dialogs.toast]).toEqual([4, undefined])

  const cleared = logic.clearMessage()
  // Checked before the await: the counts must stand while the request is still under way.
  expect([badges.messages, dialogs.toast]).toEqual([4, undefined])
  await cleared
  expect([badges.messages, badges.messagesByType, dialogs.toast?.text]).toEqual([0, {}, '操作成功'])

  const calls = vi.mocked(fetch).mock.calls.length
  await logic.clearMessage()
  expect(dialogs.toast?.text).toBe('暂无未读消息')
  expect(fetch).toHaveBeenCalledTimes(calls)

  await show(false)
  await show(true)
  // the messages are there already
  expect(dialogs.loadings).toEqual([])
  await vi.waitFor(() =>
    expect(Object.values(badges.messagesByType).map(Number)).toEqual([0, 0, 0, 0]),
  )
})

test('a count from before the clearing comes too late', async () => {
  // Keeps the first request, made as the page opens, unanswered until the clearing is through.
  let count!: (answer: Response) => void
  vi.mocked(fetch).mockReturnValueOnce(new Promise((resolve) => (count = resolve)))
  badges.messages = 4
  const { logic } = openPage(useXxzx)
  await logic.clearMessage()
  count(Response.json({ isSucess: true, data: { news_all_count: 4 } }))
  // Gives the late answer time to be read; an immediate check could pass before it had any effect.
  await new Promise((resolve) => setTimeout(resolve, 5))
  expect(badges.messages).toBe(0)
})
