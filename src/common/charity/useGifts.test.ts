/*
 * Runs `useGifts` on a page for each kind of family and follows a gift from the offer and the
 * amount in the box to its end: a certificate, a refusal or a lost answer. Each test gets its own
 * cause from `openGifts`, while the families are shared; toasts and opened pages show the outcome.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { shallowRef } from 'vue'
import { dialogs } from '@/platform/dialogs'
import { open } from '@/platform/pages'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { bookProject, type Cause, crowdProject, type Family, studentPlan } from './families'
import { useGifts } from './useGifts'

const families = {
  plan: studentPlan,
  book: bookProject('9'),
  crowd: crowdProject('41'),
}

/**
 * `least` counts only where the balance doesn't bound a gift: with 6 coins the plan's box opens at
 * min(10, 6) = 6, the crowd's at 5.
 */
const full = { hearts: 25, coins: 300, given: 0, least: 5, isOpen: true, hasMedals: false }

/**
 * The balances stay as given, since `reload` is a mock that only counts its calls.
 */
function openGifts(family: Family, balances: Partial<Cause> = {}) {
  const cause = shallowRef<Cause | undefined>({ ...full, ...balances })
  const reload = vi.fn()
  const { logic, show } = openPage(() => useGifts(family, cause, reload))
  return { gifts: logic, reload, show }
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
  // The box opens at 10 of 11 hearts; one more reaches the balance, which turns the plus button
  // off.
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

// Hooks are collected before any test runs, so this one also covers the tests above; the page
// opened for the guest must not count in later ones.
beforeEach(() => vi.mocked(open).mockClear())

test('two taps give once, and lead to one certificate', async () => {
  await logIn()
  const { gifts } = openGifts(studentPlan, { hearts: 18 })
  gifts.openBox()
  gifts.heartNum = 1
  // The spy still calls the real `give`, and it may come after `openGifts` because `useGifts`
  // looks up `family.give` only when it sends.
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
  // A balance of 500 lets 400 pass the check on the page, so that the refusal comes from the
  // service.
  const { gifts, reload } = openGifts(families.book, { hearts: 500 })
  gifts.openBox()
  gifts.heartNum = 400
  await gifts.give()
  expect(dialogs.toast?.text).toBe('爱心余额不足！')
  expect([gifts.maskShow, gifts.heartNum, reload.mock.calls.length]).toEqual([true, 400, 1])
})

test.each([
  ['taken', true],
  ['not taken', false],
])(
  'a gift whose answer got lost is looked for before it is sent again: %s',
  async (_end, isTaken) => {
    await logIn()
    const { gifts, show } = openGifts(studentPlan)
    // Says whether the next request reaches the service; its answer is lost either way. In the
    // second case the first gift of 3 isn't served but the repeated one is, so two are sent and
    // one is found among the user's own gifts.
    let wanted = isTaken
    answerWith('promotionzhenzhu/zzhelp', async (serve) => {
      if (wanted) await serve()
      wanted = true
      throw new Error('lost')
    })
    gifts.openBox()
    gifts.heartNum = 3
    void gifts.give()
    const sentGifts = () => sent('promotionzhenzhu/zzhelp').length
    await vi.waitFor(() => expect(sentGifts()).toBe(1))
    if (!isTaken) {
      await vi.waitFor(() => expect(dialogs.toast?.text).toBe('没有提交成功，请再试一次'))
      expect(gifts.maskShow).toBe(true)
      // the button opens again
      await show(false)
      await show(true)
      void gifts.give()
    }
    await vi.waitFor(() => expect(dialogs.toast?.text).toBe('捐赠已经成功，感谢您'))
    expect([gifts.maskShow, sentGifts()]).toEqual([false, isTaken ? 1 : 2])
  },
)

test('a gift of coins never stands for as many hearts whose answer got lost', async () => {
  await logIn()
  const { gifts } = openGifts(studentPlan)
  // Entered twice: the hearts have type 1 and aren't served, but their handling sends 4 coins,
  // which come back in here as type 2 and are served. The user's own gifts then hold a new one of
  // the same amount, which only the comparison of `kind` in `look` tells apart.
  answerWith('promotionzhenzhu/zzhelp', async (serve, { type }) => {
    if (type === '2') return serve()
    // from another phone
    await studentPlan.give({ amount: 4, kind: 'coins' })
    throw new Error('lost')
  })
  gifts.openBox()
  gifts.heartNum = 4
  void gifts.give()
  await vi.waitFor(() => expect(dialogs.toast?.text).toBe('没有提交成功，请再试一次'))
})
