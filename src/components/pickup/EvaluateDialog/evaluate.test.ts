/*
 * Follows the rating of an order from opening the sheet to collecting the coins, with a logged-in
 * user and answers from a sample service. The tests cover what survives a refusal, what repeated
 * taps may do, and what happens when the sheet is closed or reopened before an answer comes.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useEvaluate } from './evaluate'

/** the sample account's order that waits for its rating */
const arrived = '9240573618812367'
/**
 * The service refuses to rate this one, since it hasn't been signed for.
 */
const onTheWay = '8193360274849025'

beforeEach(logIn)
afterEach(() => vi.useRealTimers())

async function openFor(id: string) {
  const refreshList = vi.fn()
  const { logic, close } = openPage(() => useEvaluate(() => 'luniao', refreshList))
  logic.showEvaluatePopup(id)
  logic.selectRating(3)
  // The tags are loaded after the sheet has opened. Until they are there, a chosen place has no
  // text to submit.
  await vi.waitFor(() => expect(logic.noteArr.value).toHaveLength(5))
  return { logic, close, refreshList }
}

test('a refused rating keeps grade, tags and comment', async () => {
  const { logic, refreshList } = await openFor(onTheWay)
  logic.toggleNoteSelection(2)
  logic.toggleNoteSelection(0)
  // The dialog is answered while the submission is still running, because the submission may
  // itself be waiting for that dialog. The first result is the dialog's text.
  const submit = async () => (await Promise.all([answerDialog(), logic.submitEvaluate()]))[0]
  logic.evaluateComment.value = '又快又<好'
  expect(await submit()).toMatch(/^内容含有不可提交的特殊字符/)
  logic.evaluateComment.value = '又快又好'
  expect(await submit()).toBe('订单签收后才能评价')
  const { evaluateShow, selectedRating, noteIdxArr, evaluateComment } = logic
  expect([evaluateShow.value, selectedRating.value]).toEqual([true, 3])
  expect([noteIdxArr.value, evaluateComment.value]).toEqual([[2, 0], '又快又好'])
  expect(refreshList).not.toHaveBeenCalled()

  // Places refer to the tags of one grade, so another grade has to clear the choice.
  logic.selectRating(1)
  expect([noteIdxArr.value, logic.noteArr.value[0]]).toEqual([[], '没有按时上门'])
  logic.showEvaluatePopup(arrived)
  await logic.submitEvaluate()
  expect([dialogs.toast?.text, evaluateComment.value]).toEqual(['您还未评价哦', ''])
})

test('a good rating is stored once, and its coins are collected once', async () => {
  const { logic, close, refreshList } = await openFor(arrived)
  logic.toggleNoteSelection(2)
  logic.toggleNoteSelection(0)
  // The second call comes while the first is busy and sends nothing. The tags go out in the order
  // of choice, place 2 before place 0.
  await Promise.all([logic.submitEvaluate(), logic.submitEvaluate()])
  const rating = { content: '', tag: '称重准确,上门准时' }
  expect(sent('brand/brandcomment')).toEqual([expect.objectContaining(rating)])
  expect(refreshList.mock.calls).toEqual([['pop'], ['List']])

  // Faked before the coins are collected, because `lnbLq` sets the timeout that ends their flight
  // after 2000 ms.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await logic.lnbLq()
  // a second tap while the coins fly
  const calls = vi.mocked(fetch).mock.calls.length
  // The coins count as collected only when they have landed, so until then it is `lnbtwentyFlag`
  // that stops a second request.
  await logic.lnbLq()
  expect(fetch).toHaveBeenCalledTimes(calls)
  logic.positiveDioHide()
  expect([logic.lnbtwentyFlag.value, logic.thanked.value]).toEqual([true, 'comment_good'])
  vi.advanceTimersByTime(2000)
  expect([logic.lnbtwentyFlag.value, logic.lnbStatus.value]).toEqual([false, 2])
  logic.positiveDioHide()
  expect(logic.thanked.value).toBe('')
  close()
  expect(vi.getTimerCount()).toBe(0)
})

test('whoever leaves right after the tap has rated all the same, and reads so', async () => {
  const { logic, close } = await openFor(onTheWay)
  answerWith('brand/brandcomment', () => Response.json({ isSucess: true, message: '评价成功' }))
  void logic.submitEvaluate()
  close()
  await vi.waitFor(() => expect(dialogs.toast?.text).toBe('评价成功'))
})

test('a late answer leaves the rating of the next order alone', async () => {
  const { logic, refreshList } = await openFor(arrived)
  answerWith('brand/brandcomment', async () => Response.json({ isSucess: true }))
  const rating = logic.submitEvaluate()
  logic.closeEvaluatePopup()
  logic.showEvaluatePopup(onTheWay)
  await rating
  // The answer belongs to the earlier order, so it neither closes the new sheet nor shows thanks
  // there. The list is refreshed all the same, since that order did change.
  expect([logic.evaluateShow.value, logic.thanked.value]).toEqual([true, ''])
  expect(refreshList).toHaveBeenLastCalledWith('List')
})
