import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { shallowRef } from 'vue'
import { dialogs } from '@/platform/dialogs'
import { open } from '@/platform/pages'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { bookProject, type Cause, crowdProject, type Family, studentPlan } from './families'
import { useGifts } from './useGifts'

const families = {
  plan: studentPlan,
  book: bookProject('9'),
  crowd: crowdProject('41'),
}

const full = { hearts: 25, coins: 300, given: 0, least: 5, isOpen: true, hasMedals: false }

function openGifts(family: Family, balances: Partial<Cause> = {}) {
  const cause = shallowRef<Cause | undefined>({ ...full, ...balances })
  const reload = vi.fn()
  const { logic } = openPage(() => useGifts(family, cause, reload))
  return { gifts: logic, cause, reload }
}

test.each([
  ['plan', {}, 'hearts', 10],
  ['plan', { hearts: 0, coins: 6 }, 'coins', 6],
  ['plan', { hearts: 0, coins: 0 }, undefined, undefined],
  ['book', {}, 'hearts', 10],
  ['book', { hearts: 0, coins: 6 }, 'coins', 6],
  ['crowd', {}, 'hearts', 5],
  ['crowd', { hearts: 0, coins: 6 }, 'coins', 5],
] as const)('%s with %o offers %s, from %s on', async (name, balances, offered, amount) => {
  await logIn()
  const { gifts } = openGifts(families[name], balances)
  expect(gifts.offered).toBe(offered)
  gifts.openBox()
  expect(gifts.maskShow).toBe(offered !== undefined)
  if (amount) expect(gifts.heartNum).toBe(amount)
})

test('a guest is offered nothing and is led to the login', () => {
  const { gifts } = openGifts(studentPlan)
  expect(gifts.offered).toBeUndefined()
  gifts.openOwn()
  expect(open).toHaveBeenCalledWith('/pages/login/login', undefined)
})

test('the balance bounds the amount, and the plus button is live again at each opening', async () => {
  await logIn()
  const { gifts } = openGifts(studentPlan, { hearts: 11 })
  gifts.openBox()
  gifts.more()
  expect([gifts.heartNum, gifts.addFlag]).toEqual([11, false])
  gifts.openBox()
  expect([gifts.heartNum, gifts.addFlag]).toEqual([10, true])
  for (const amount of [0, 12]) {
    gifts.heartNum = amount
    await gifts.give()
    expect(dialogs.toast?.text).toBe(amount ? '不能超过剩余爱心哦' : '至少捐1颗爱心哦')
  }
  expect(open).not.toHaveBeenCalled()
})

beforeEach(() => vi.mocked(open).mockClear())

test('two taps give once, and lead to one certificate', async () => {
  await logIn()
  const { gifts } = openGifts(studentPlan, { hearts: 18 })
  gifts.openBox()
  gifts.heartNum = 1
  const gifted = vi.spyOn(studentPlan, 'give')
  await Promise.all([gifts.give(), gifts.give()])
  expect(gifted).toHaveBeenCalledOnce()
  expect(gifts.maskShow).toBe(false)
  const id = expect.stringMatching(/^[0-9a-f]{16}$/)
  const route = '/pages/PearlPlanCertificate/PearlPlanCertificate'
  expect(vi.mocked(open).mock.calls).toEqual([[route, { id }]])
})

test('a refused gift says why and keeps the amount', async () => {
  await logIn()
  const { gifts, reload } = openGifts(families.book, { hearts: 500 })
  gifts.openBox()
  gifts.heartNum = 400
  await gifts.give()
  expect(dialogs.toast?.text).toBe('爱心余额不足！')
  expect([gifts.maskShow, gifts.heartNum, reload.mock.calls.length]).toEqual([true, 400, 1])
})

test.each([
  ['taken', 10],
  ['not taken', 0],
])(
  'a gift whose answer got lost is looked for before it is sent again: %s',
  async (_end, added) => {
    await logIn()
    const { gifts, cause, reload } = openGifts(studentPlan)
    gifts.openBox()
    const give = vi.spyOn(studentPlan, 'give').mockResolvedValue({ ok: false, isLost: true })
    vi.useFakeTimers()
    onTestFinished(() => (vi.useRealTimers(), give.mockRestore()))
    void gifts.give()
    await vi.advanceTimersByTimeAsync(6000)
    expect(gifts.maskShow).toBe(true)
    reload.mockImplementation(() => (cause.value = { ...full, given: added }))
    void gifts.give()
    await vi.advanceTimersByTimeAsync(6000)
    expect(give).toHaveBeenCalledTimes(added ? 1 : 2)
    expect(gifts.maskShow).toBe(!added)
  },
)
