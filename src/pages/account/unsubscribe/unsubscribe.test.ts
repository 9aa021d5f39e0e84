/*
 * Walks the deletion of an account through its steps: reason, conditions, questions and farewell.
 * A helper brings a new user to the questions and hands back a function that answers them rightly
 * or wrongly. The tests then cover the ways out: success, a wrong answer, lost requests, a
 * refusal, an expired login and open orders. The last table checks the first step alone.
 */
import { expect, test, vi } from 'vitest'
import { readList } from '@/common/readAnswer'
import { user } from '@/common/user'
import { switchTab } from '@/platform/pages'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { loginExpired } from '@rules/answers'
import { isOn } from '@rules/codes'
import { useUnsubscribe } from './unsubscribe'

/** The page at its questions, for a new user whom nothing holds. */
async function openAtQuestions(weixinCode: string) {
  await logInByWeixin(weixinCode)
  const page = openPage(useUnsubscribe)
  const { logic } = page
  // This reason needs no description, so the first step passes with the field left empty.
  logic.cause.value = '安全/隐私顾虑'
  logic.step1Submit()
  await logic.step2Submit()
  expect(logic.step.value).toBe(3)
  // Step 3 begins without waiting for the questions, so they may still be on their way here.
  await vi.waitFor(() => expect(logic.shown.value).toBeDefined())
  const answer = async (isRight: boolean) => {
    const answers = readList(logic.shown.value!.answer)
    logic.quesclick(answers.findIndex(({ right }) => isOn(right) === isRight))
    await logic.step3Submit()
  }
  return { ...page, answer }
}

test('three right answers delete the account, and its user is logged out at once', async () => {
  // Only these three are faked, and they keep running with real time, so waiting still works while
  // the farewell's five seconds can be skipped.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  const { logic, answer, show } = await openAtQuestions('leaves for good')
  await answer(true)
  await answer(true)
  expect(user.value).toBeDefined()
  await answer(true)
  expect([logic.step.value, user.value]).toEqual([4, undefined])

  await show(false)
  await show(true)
  expect([logic.step.value, logic.step4loading.value]).toEqual([4, true])
  // During the farewell this call must set no timer; one set here would have fired within the 5000
  // ms that follow.
  logic.step4Submit()
  vi.advanceTimersByTime(5000)
  expect(switchTab).not.toHaveBeenCalled()
  logic.step4Submit()
  vi.advanceTimersByTime(300)
  expect(switchTab).toHaveBeenCalledExactlyOnceWith('/pages/my/my')
  vi.useRealTimers()
})

test('a wrong answer ends the attempt for the day and changes nothing', async () => {
  const { logic, answer, show } = await openAtQuestions('answers wrongly')
  // As text every flag is truthy, so a plain truth check would take each answer for a right one;
  // the flags have to be read with `isOn`.
  for (const one of readList(logic.shown.value!.answer)) one.right = String(one.right)
  await answer(false)
  expect([logic.failure.value, logic.step.value]).toEqual(['X', 3])
  expect(user.value).toBeDefined()

  // Coming back resets the steps and asks for the questions again; the day's attempt is used up,
  // so the refusal turns the failure from "X" to "!".
  await show(false)
  await show(true)
  expect(logic.step.value).toBe(1)
  await vi.waitFor(() => expect(logic.failure.value).toBe('!'))
})

test('questions that got lost can be asked for again', async () => {
  await logInByWeixin('loses the connection')
  const lost = new TypeError('no connection')
  // Opening the page sends two requests, for the conditions and for the questions, so both have to
  // be lost.
  vi.mocked(fetch).mockRejectedValueOnce(lost).mockRejectedValueOnce(lost)
  const { logic } = openPage(useUnsubscribe)
  await vi.waitFor(() => expect(logic.isMissing.value).toBe(true))
  await logic.getQuestion()
  expect([logic.isMissing.value, logic.questions.value.length]).toEqual([false, 3])
})

test('a refused deletion and an expired login are told as what they are', async () => {
  const { logic, answer } = await openAtQuestions('is refused at the end')
  await answer(true)
  await answer(true)
  const refuse = (message: string) =>
    vi.mocked(fetch).mockResolvedValueOnce(Response.json({ isSucess: false, message }))
  refuse('账户还有未完成的订单')
  // The third right answer starts the deletion itself, so this refusal belongs to that request,
  // and both step and user stay.
  expect((await Promise.all([answerDialog(), answer(true)]))[0]).toBe('账户还有未完成的订单')
  expect([logic.step.value, user.value]).toEqual([3, expect.anything()])

  refuse(loginExpired)
  expect((await Promise.all([answerDialog(false), logic.getQuestion()]))[0]).toBe(loginExpired)
  expect(logic.failure.value).toBeUndefined()
})

test('open orders stand against it', async () => {
  await logIn()
  const { logic } = openPage(useUnsubscribe)
  // The step is set by hand because the answer to the check is ignored in any step but 2.
  logic.step.value = 2
  await logic.step2Submit()
  expect(logic.step.value).toBe(2)
  expect(logic.wrapcontent.value?.[0].brandorder).not.toHaveLength(0)
})

// The two descriptions for the last cause have 9 and 10 characters, on either side of the minimum
// of 10. Other causes need none, but an escaped "<" is turned down for any cause.
test.each([
  ['', '', 1],
  ['其他原因', '搬到了国外，用不上', 1],
  ['其他原因', '搬到了国外，用不上了', 2],
  ['这是多余的账户', '', 2],
  ['这是多余的账户', '&lt;b', 1],
])('the reason "%s" with "%s" leads to step %d', (cause, description, step) => {
  const { logic } = openPage(useUnsubscribe)
  Object.assign(logic.cause, { value: cause || undefined })
  logic.description.value = description
  logic.step1Submit()
  expect(logic.step.value).toBe(step)
})
