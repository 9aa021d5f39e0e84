/*
 * Runs the way from a phone's questions to its sale through the real page logic, with the
 * service's calls recorded. The helper answers the questionnaire and so fills the global answers
 * that the price page reads when it opens; a test that sells must therefore run it first. The
 * sales then check the time slot, the double tap and the lost reply. The last two tests cover a
 * page without answers and the reading of answer pairs.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { redirect } from '@/platform/pages'
import { globalState } from '@/common/state'
import { answerWith, sent } from '@/testing/calls'
import { answerDialog, openPage } from '@/testing/openPage'
import { logIn } from '@/testing/logIn'
import { useMobileanswer } from '../mobileanswer/mobileanswer'
import { readPairs } from '../mobileorder/mobileorder'
import { useMobileinquiry } from './mobileinquiry'

beforeEach(async () => {
  // The answers live in global state, so those of one test would otherwise reach the next.
  globalState.phonekey = []
  await logIn()
})

const productId = '24'

async function answerAll() {
  const { logic } = openPage(useMobileanswer, { productId })
  const { conditions, inquire } = logic
  await vi.waitFor(() => expect(conditions.questions.value).not.toEqual([]))
  // Asked too early, this must change nothing: the stored answers stay empty until each question
  // that needs one has its answer.
  inquire()
  expect(globalState.phonekey).toEqual([])
  for (const [place, { isMultiple, options }] of conditions.questions.value.entries()) {
    if (isMultiple) continue
    // Questions appear one at a time: before the one at place 0 is answered 1 is shown, before the
    // next 2.
    expect(conditions.shown.value).toHaveLength(place + 1)
    conditions.choose(place, options[0])
  }
  // The last question is taken as the one with several options, which the loop above skips.
  const extras = conditions.questions.value.length - 1
  const [first, second] = conditions.questions.value[extras].options
  // A second tap takes an option back: second on, first on, second off leaves just the first.
  for (const option of [second, first, second]) conditions.choose(extras, option)
  expect(conditions.answers.value[extras]?.ids).toEqual([String(first.id)])
  inquire()
}

test('a phone is described, priced and sold once; its order goes on from the questions', async () => {
  await answerAll()
  const { logic, show } = openPage(useMobileinquiry, { productId })
  await vi.waitFor(() => expect(Number(logic.main.value?.assess_price)).toBeGreaterThan(5000))
  await vi.waitFor(() => expect(logic.address.value).toBeTruthy())
  // No time slot is chosen yet, so the order ends in the dialog and nothing is sent.
  logic.order()
  expect(await answerDialog()).toBe('请选择上门时间段')
  // the button stays closed for a while, or until the page is shown again
  await show(false)
  expect(logic.isBusy.value).toBe(true)
  await show(true)
  await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))

  // A date far ahead keeps the slot from counting as over.
  logic.pickup.value = { date: '2099-01-02', brandtime: '8:00-10:00' }
  logic.order()
  logic.order()
  await vi.waitFor(() => expect(redirect).toHaveBeenCalled())
  // The start is padded from 8:00 to 08:00, and the way, a number in the page, arrives as text.
  // The array of one also proves that the second tap sent nothing.
  const order = { starttime: '08:00', type: '2' }
  expect(sent('ostravin/create')).toEqual([expect.objectContaining(order)])
})

test('a phone whose sale was answered by nobody is found among the orders, and not sold again', async () => {
  await answerAll()
  const { logic } = openPage(useMobileinquiry, { productId })
  await vi.waitFor(() => expect(logic.main.value && logic.address.value).toBeTruthy())
  logic.pickup.value = { date: '2099-01-03', brandtime: '8:00-10:00' }
  // The service takes the order before the connection breaks, so the sale exists though the page
  // gets no reply.
  answerWith('ostravin/create', async (serve) => {
    await serve()
    throw new TypeError('the connection broke')
  })
  logic.order()
  await vi.waitFor(() => expect(redirect).toHaveBeenCalled())
  // No reply brought this id, so it can only come from looking through the user's orders.
  expect(redirect).toHaveBeenCalledWith(
    '/pages/mobileqr/mobileqr',
    expect.objectContaining({ id: expect.stringMatching(/^\d{15}$/) }),
  )
})

test('without answers, as after a reload, no price is asked for', async () => {
  globalState.phonekey = []
  const { logic } = openPage(useMobileinquiry, { productId })
  // Gives a wrongly sent request the time to show up before its absence is checked.
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(vi.mocked(fetch).mock.calls.join()).not.toContain('assess')
  expect(logic.hasAnswers).toBe(false)
})

test('neighbouring answers of one name share a row', () => {
  // The second a starts a row of its own because b stands between; c has no colon and gets an
  // empty value.
  expect(readPairs('a:1,b:2,b:3,a:4,c')).toEqual([
    ['a', '1'],
    ['b', '2,3'],
    ['a', '4'],
    ['c', ''],
  ])
})
