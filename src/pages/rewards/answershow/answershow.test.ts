/*
 * Plays the quiz page through whole questions on a clock that the test controls. The page only
 * redirects to itself for the next question, so the tests open it again by hand with openQuestion.
 * Dialogs are answered through readDialog, which gives back their words.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { readList } from '@/common/readAnswer'
import { redirect } from '@/platform/pages'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useAnswershow } from './answershow'

// five questions take their time on a busy machine
const patience = { timeout: 10_000 }

beforeEach(async () => {
  await logIn()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
})
afterEach(() => void vi.useRealTimers())

async function openQuestion() {
  const { logic } = openPage(useAnswershow)
  await vi.waitFor(() => expect(logic.question.value).toBeTruthy(), patience)
  return logic
}

/** Waits as long as a dialog takes, by the clock of the test. */
async function readDialog() {
  let text = ''
  void answerDialog().then((words) => (text = words))
  // With fake timers on, vi.waitFor moves the clock at each try, so the pause before a dialog
  // passes here.
  await vi.waitFor(() => expect(text).toBeTruthy(), patience)
  return text
}

test(
  'a question takes one answer, which a lost reply and a late tap leave as it is',
  { timeout: 30_000 },
  async () => {
    const page = await openQuestion()
    const right = readList(page.question.value!.answer).findIndex(
      ({ isright }) => Number(isright) === 1,
    )
    let replies = 0
    answerWith('question/addcount', async (serve) => {
      // The service handles the answer before the reply is thrown away, so the page has to find
      // out by asking that it counted.
      const answer = await serve()
      if (!replies++) throw new Error('lost')
      return answer
    })
    void page.check(right)
    // Comes too late: the first call marks the question as answered before it waits for anything.
    void page.check(0)
    expect(await readDialog()).toBe('恭喜，回答正确！')
    expect(sent('question/addcount')).toHaveLength(1)
    await vi.waitFor(() =>
      expect(redirect).toHaveBeenCalledWith('/pages/answershow/answershow', undefined),
    )
    const { index, right: sum } = (await openQuestion()).question.value!
    expect([index, sum].map(Number)).toEqual([2, 1])
  },
)

test(
  'without an answer the time runs out, and the last question leads to the result',
  { timeout: 30_000 },
  async () => {
    let page = await openQuestion()
    while (Number(page.question.value!.index) < 5) {
      // A question ends 31 seconds after it came: at 30 the page shows 0 and still takes an
      // answer, one second later it sends 9 for none.
      await vi.advanceTimersByTimeAsync(30_000)
      expect(page).toMatchObject({ num: { value: 0 }, isAnswered: { value: false } })
      await vi.advanceTimersByTimeAsync(1000)
      expect(sent('question/addcount').at(-1)).toMatchObject({ answer: '9' })
      expect(await readDialog()).toBe('很遗憾，时间到！')
      page = await openQuestion()
    }
    void page.check(9)
    expect(await readDialog()).toMatch(/^恭喜，答对\d道，今天的题全部答完了！$/)
    await vi.waitFor(() => expect(page.result.value?.right).toBeLessThan(5))
  },
)
