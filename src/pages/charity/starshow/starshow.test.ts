/*
 * Checks that a message which was stored although its answer got lost can be deleted, and that
 * posting it again leaves a single copy. The fake service stores the message before it breaks, and
 * breaks the team's page along with it, so at first there is no way to find out whether the
 * message arrived.
 */
import { expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useStarshow } from './starshow'

test('a message whose answer got lost can be deleted, and written once more', async () => {
  await logIn()
  let breaks = true
  let isDown = false
  answerWith('promotionstar/comment', async (serve) => {
    const answer = await serve()
    isDown = breaks
    return isDown ? Promise.reject(new TypeError('the connection broke')) : answer
  })
  answerWith('promotionstar/show', (serve) =>
    isDown ? Promise.reject(new TypeError('no connection')) : serve(),
  )
  const { logic } = openPage(useStarshow, { itemid: '602' })
  await vi.waitFor(() => expect(logic.main.value).toBeDefined())
  const own = () => logic.comment.value.filter(({ content }) => content === '周六见')

  logic.content.value = '周六见'
  await logic.post()
  expect(dialogs.toast?.text).toContain('没有收到回复')
  // The service works again from here on, so the reload brings the stored message and its itemid.
  isDown = breaks = false
  await logic.load()
  await logic.remove(own()[0].itemid)
  expect(own()).toEqual([])

  // The text is still in the field, as the failed post did not clear it. This post is not awaited,
  // because its dialog has to be answered meanwhile.
  void logic.post()
  expect(await answerDialog()).toBe('发表成功')
  await vi.waitFor(() => expect(own()).toHaveLength(1))
})
