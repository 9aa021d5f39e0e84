/*
 * Plays a user through the appliance sheet and the booking, with the service simulated. The first
 * test estimates a fridge, changes an answer, leaves a second draft unsaved and books although the
 * reply is lost. The second covers reopening a question and an estimate that arrives after the
 * kind has changed. Both answer questions by the words on screen, waiting for each to appear.
 */
import { expect, test, vi } from 'vitest'
import { open } from '@/platform/pages'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useAppliances } from './Appliances'

/**
 * The Swedish locale writes a local date as year-month-day, the form in which the pickup date is
 * given here.
 */
const tomorrow = new Date(Date.now() + 86_400_000).toLocaleDateString('sv')

/** Answers the questions on screen by the words of their options. */
async function say({ appliance }: ReturnType<typeof useAppliances>, ...answers: string[]) {
  const { questions, choose } = appliance.conditions
  for (const answer of answers) {
    // The place is looked up anew at each use, because questions arrive later and the list is
    // replaced when they do.
    const place = () =>
      questions.value.findIndex(({ options }) => options.some(({ name }) => name === answer))
    await vi.waitFor(() => expect(place()).toBeGreaterThanOrEqual(0))
    choose(
      place(),
      questions.value[place()].options.find(({ name }) => name === answer)!,
    )
  }
}

test('a fridge is estimated, booked and handed to the next page; leaving the sheet changes nothing', async () => {
  await logIn()
  const { logic } = openPage(useAppliances)
  const { appliance } = logic
  appliance.open()
  await say(logic, '双门', '能正常使用', '完好或轻微磨损')
  await vi.waitFor(() => expect(appliance.price.value).toBe(180))
  // the last question stays open; another answer has another price
  await say(logic, '有凹陷、锈迹或缺件')
  // No waiting is needed: choosing an answer sets the price to 0 at once, before the new estimate
  // is requested.
  expect(appliance.price.value).toBe(0)
  await say(logic, '完好或轻微磨损')
  await vi.waitFor(() => expect(appliance.price.value).toBe(180))
  appliance.tjChoose()

  // Opening and switching the kind touch the draft alone, so after closing the sheet the settled
  // fridge at 180 must still be there.
  appliance.open()
  appliance.typecheck(2)
  appliance.isOpen.value = false
  await vi.waitFor(() => expect(logic.userAddres.value).toBeDefined())
  expect(appliance.chosen.value).toMatchObject({ typechoose: '冰箱', price: 180 })

  void logic.subs()
  expect(await answerDialog()).toBe('请选择日期')
  logic.pickup.value = { date: tomorrow, brandtime: '上午(09:00-12:00)' }
  // The first run has to be over before subs is called again, or the second call would meet a form
  // that is still busy.
  await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))
  // the answer gets lost, and the order is found all the same
  answerWith('kvt/form', async (serve) => {
    await serve()
    throw new TypeError('the connection broke')
  })
  await logic.subs()
  expect(vi.mocked(open).mock.lastCall).toEqual([
    '/pages/bookqr/bookqr',
    expect.objectContaining({ type: 'appliances', id: expect.stringMatching(/^\d{16}$/) }),
  ])
})

test('a reopened question drops those after it, and an air conditioner begins with its power', async () => {
  const { logic } = openPage(useAppliances)
  const { appliance } = logic
  const { answers, reopen } = appliance.conditions
  appliance.open()
  appliance.typecheck(3)
  await say(logic, '空调3p', '都在', '能正常使用')
  await vi.waitFor(() => expect(appliance.price.value).toBe(380))
  reopen(1)
  // Reopening place 1 keeps the one answer before it, the power, and takes back the estimate.
  expect([answers.value.length, appliance.price.value]).toEqual([1, 0])
  appliance.tjChoose()
  expect(await answerDialog()).toBe('请填写完整信息')

  await say(logic, '都在', '不能开机')
  // the estimate that is still on its way belongs to another appliance
  appliance.typecheck(4)
  // The pause lets the late estimate come in. Changing the kind has moved the turn counter on, so
  // that estimate is dropped and the price stays 0.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(appliance.price.value).toBe(0)
})
