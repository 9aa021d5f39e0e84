/*
 * Checks the step helpers on fixed states first, without a page, and then the logic of the page on
 * an order with two packages. The page test runs as one sequence: it picks the second package,
 * hides and shows the page, and then writes changed copies of the order into main to see what the
 * courier and the new booking make of them.
 */
import { expect, test, vi } from 'vitest'
import type { Code } from '@rules/codes'
import { open } from '@/platform/pages'
import { settings } from '@/platform/settings'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useOrderWuli } from './orderWuli'
import { stageOf, stepsOf } from './steps'

test.each<[Code | undefined, stage: number]>([
  [undefined, 1],
  [0, 1],
  ['101', 1],
  ['102', 1.5],
  [1021, 2],
  ['103', 2],
  [104, 3],
  ['110', 1],
  [200, 1],
])('an order in state %s has come to stage %s', (status, stage) => {
  expect(stageOf(status)).toBe(stage)
})

test('the newest step stands out, and unknown ones are left out', () => {
  // The codes mix strings and numbers on purpose, as both forms have to match. '999' has no
  // pictures and drops out, so 110 becomes the newest step.
  const details = ['999', 110, '104', '0'].map((status) => ({ status, updated: '' }))
  const steps = stepsOf(details, false).map(({ picture, text, isEnd, hasLine }) => [
    picture.replace('image/ali/wuliu/', ''),
    text,
    isEnd,
    hasLine,
  ])
  expect(steps).toEqual([
    ['cancel.png', '已取消', true, true],
    ['five_no.png', '已签收', false, false],
    ['one_no1.png', '预约成功', false, false],
  ])
  // The signed step has a line only where the courier is named; above, false took it away.
  expect(stepsOf(details, true)[1].hasLine).toBe(true)
})

test('the chosen package stays chosen; couriers show where they are named', async () => {
  await logIn()
  const { logic, show } = openPage(useOrderWuli, { id: '3678425190334460' })
  await vi.waitFor(() => expect(logic.wuliuListMult.value).toHaveLength(2))
  logic.packageActive.value = 1
  const { code, phones } = logic.courier.value!
  expect(code).toMatch(/1$/)
  expect(phones).toHaveLength(2)

  const order = logic.main.value!
  // Coming back brings a new order object, which the wait below looks for; the code after it
  // proves that the second package is still chosen.
  await show(false)
  await show(true)
  await vi.waitFor(() => expect(logic.main.value).not.toBe(order))
  expect(logic.courier.value?.code).toBe(code)

  logic.main.value = { ...order, appkey: settings.noCourierKey }
  expect(logic.courier.value).toBeUndefined()
  // This copy starts from the loaded order again, so its own appkey is back and only the type
  // hides the courier.
  logic.main.value = { ...order, type: 'appliances' }
  expect(logic.courier.value).toBeUndefined()
  logic.goSc()
  expect(open).toHaveBeenCalledWith('/pages/Appliances/Appliances', undefined)
})
