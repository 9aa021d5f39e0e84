/*
 * Runs the page logic of a post through commenting, replying, blocking and following its banner.
 * `openPost` opens the page and waits for its comments, and its `tell` sends something and returns
 * the words of the dialog that follows. The tests then compare those words, the text left in the
 * fields and the requests that went out.
 */
import { expect, test, vi } from 'vitest'
import { later, useFeed } from '@/common/community/feeds'
import { shownPosts, takePost } from '@/common/community/posts'
import { open } from '@/platform/pages'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { ntrans, useTuqzzx } from './tuqzzx'

async function openPost(itemid = '8801') {
  const { logic } = openPage(useTuqzzx, { itemid })
  await vi.waitFor(() => expect(logic.comments.items.value.length).toBeGreaterThan(0))
  /** Sends, and gives what the dialog after it says. */
  const tell = async (send: () => void) => {
    send()
    const told = await answerDialog()
    // The dialog is answered before the sending has ended, so a test goes on only when `isBusy`
    // has dropped; fields and requests are settled by then.
    await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))
    return told
  }
  return { ...logic, tell }
}

test('the first comment of the day brings a card; one that was refused stays to be changed', async () => {
  await logIn()
  const logic = await openPost()
  logic.pl.value = '写得真好，100%赞同 <3'
  expect(await logic.tell(logic.tjsave)).toContain('恭喜获得抽奖卡1张')
  expect([logic.pl.value, logic.dfl.value]).toEqual(['', false])
  expect(sent('club/comment')[0].content).toBe('写得真好，100%赞同 <3')

  // The field was emptied by the first success. The second comment of the day brings no card, so
  // the message of the service itself is shown.
  logic.pl.value = '第二条'
  expect(await logic.tell(logic.tjsave)).toBe('评论成功，审核后将会显示！')

  answerWith('club/comment', () => Response.json({ isSucess: false, message: '您已被禁言' }))
  logic.pl.value = '第三条'
  expect(await logic.tell(logic.tjsave)).toBe('您已被禁言')
  expect(logic.pl.value).toBe('第三条')
})

test('a reply names what it answers; marks that can not be sent leave it as it is', async () => {
  await logIn()
  const logic = await openPost()
  const [comment] = logic.comments.items.value
  logic.reply(comment)
  logic.repl.value = 'a < b'
  expect(await logic.tell(logic.retjsave)).toContain('不可提交的特殊字符')
  // The empty list proves that the refusal came before any request to `club/comment`.
  expect([logic.repl.value, sent('club/comment')]).toEqual(['a < b', []])
  logic.repl.value = '同意100%'
  await logic.tell(logic.retjsave)
  // The reply carries the comment's `itemid` as `pid` and its `passport` as `rpassport`.
  const { itemid, passport: rpassport } = comment
  expect(sent('club/comment')).toMatchObject([
    { pid: String(itemid), rpassport, content: '同意100%' },
  ])
  expect(logic.answered.value).toBeUndefined()
})

test('a blocked post leaves the lists, and comes with none that is asked for later', async () => {
  await logIn()
  const openFeed = async () => {
    const { items, more } = openPage(() => useFeed(later)).logic
    await more()
    return items.value
  }
  // This feed is loaded before the blocking, so it shows that posts already in a list disappear
  // too; the feed opened at the end covers later answers.
  const feed = await openFeed()
  const post = feed.find(({ itemid }) => itemid === '8801')!
  const { hide, post: shown } = await openPost()
  await vi.waitFor(() => expect(shown.value).toBeDefined())
  hide()
  await answerDialog()
  await vi.waitFor(() => expect(shownPosts(feed)).not.toContain(post))
  expect(await openFeed()).not.toContain(post)
})

test('blanks are refused, also before a guest logs in', async () => {
  const logic = await openPost()
  logic.pl.value = '   '
  expect(await logic.tell(logic.tjsave)).toBe('请填写完整信息！')
  // Only spaces count as blank in the page's check, so a line break gets past it and the guest is
  // sent to the login with the text kept.
  logic.pl.value = '\n'
  logic.tjsave()
  expect(open).toHaveBeenLastCalledWith('/pages/login/login', undefined)
  expect(logic.pl.value).toBe('\n')
})

test.each(['./pages/good/good?itemid=5', '/pages/good/good?itemid=5'])(
  'a banner leads to %s',
  (jump_link) => {
    ntrans(takePost({ itemid: '1', jump_type: 'navt', jump_link }))
    expect(open).toHaveBeenLastCalledWith('/pages/good/good', { itemid: '5' })
  },
)
