/*
 * Drives `usePayout` on a test page, while `answerWith` sets the service's replies and `sent`
 * gives the requests made. The accounts have to be loaded before money is paid, because `payOut`
 * takes 'qln' while `channel` is empty. Later tests lose the answer of `envcash/add` and check
 * what the next tap does.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { askService, notDone } from '@/common/askService'
import { signed } from '@/common/who'
import { dialogs } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { moveMoney, requestMerchantTransfer } from '@/platform/transfer'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { askCashList } from './cash'
import { usePayout } from './usePayout'

vi.mock('@/platform/transfer', async (original) => ({
  ...(await original<object>()),
  requestMerchantTransfer: vi.fn(),
}))

beforeEach(logIn)

async function openWith(accounts: object, ...settings: Parameters<typeof usePayout>) {
  answerWith('envcash/getapp', () => Response.json({ isSucess: true, data: accounts }))
  const { logic } = openPage(() => usePayout(...settings))
  await vi.waitFor(() => expect(logic.ali.value).toBeDefined())
  return logic
}

test.each([
  [{ wx: 0, ali: 0 }, undefined, undefined],
  [{ wx: '0', ali: '1' }, 'qln', 'qln'],
  [{ wx: 1, ali: 0 }, 'wx', 'wx'],
  [{ wx: '1', ali: '1' }, 'wx', 'qln'],
])('of the accounts %j yuan go to %s, and coins to %s', async (accounts, ofYuan, ofCoins) => {
  expect((await openWith(accounts, 'fufei', vi.fn())).channel.value).toBe(ofYuan)
  // With both accounts, 'qln' now wins over the default 'wx'; with WeChat alone that preference is
  // impossible and `possible[0]` gives 'wx'.
  const coins = await openWith(accounts, 'credit', vi.fn(), { prefers: 'qln' })
  expect(coins.channel.value).toBe(ofCoins)
})

test.each([
  ['fufei', true],
  ['credit', false],
] as const)(
  'a payout of %s that WeChat cannot start leaves the page: %s',
  async (wallet, isLeft) => {
    const { payOut } = await openWith({ wx: 1, ali: 0 }, wallet, vi.fn())
    answerWith('envcash/add', () => Response.json({ isSucess: true, data: {} }))
    // Not awaited yet, as `payOut` stays open until its dialog is answered. Without `package_info`
    // there is nothing to accept in WeChat.
    const end = payOut('20.00')
    expect(await answerDialog()).toBe('请稍后重试')
    await end
    expect(back).toHaveBeenCalledTimes(Number(isLeft))
  },
)

test('an account that is not known yet is asked for before another one is offered', async () => {
  const { logic } = openPage(() => usePayout('fufei', vi.fn()))
  answerWith('envcash/getapp', () => Response.json({ isSucess: true, data: { wx: 0, ali: 1 } }))
  // `flags.ali` is still undefined, so the accounts are loaded first; `ali: 1` then leaves nothing
  // to bind.
  await logic.offerBinding()
  expect([logic.isBinding.value, logic.channel.value]).toEqual([false, 'qln'])
  expect([sent('aliapp'), dialogs.modals]).toEqual([[], []])
})

// State 0 means the lost 20.00 did arrive, so the 10.00 is held back and `envcash/add` was sent
// once. With state 2 `nameEntries` marks the entry as over, so the 10.00 goes out as the second
// request.
test.each([
  [0, 'waits for its review', /^您之前的20.00元提现已经提交。\n这次的还没有提交。$/, 1],
  [2, 'has come back', /^您的提现申请已提交/, 2],
])('after a payout of state %i, which %s, another one says %s', async (status, _, told, count) => {
  dialogs.toast = undefined
  // Read anew at each request, so the payout pushed later shows up in the list for the second tap.
  const data: object[] = []
  answerWith('envcash/reviewlist', () => Response.json({ isSucess: true, data: { data } }))
  answerWith('envcash/add', async (_serve, { amount }) => {
    if (amount === '10.00') return Response.json({ isSucess: true })
    throw new TypeError('lost')
  })
  const tap = async (amount: string) => {
    // Each tap opens a new page, so the second can't know of the lost payout from the first one's
    // refs.
    const { payOut } = await openWith({ wx: 0, ali: 1 }, 'fufei', vi.fn())
    void payOut(amount)
  }
  await tap('20.00')
  await vi.waitFor(() => expect(dialogs.toast?.text).toBe(notDone))
  data.push({ amount: '20.00', status, addtime: '2026-12-24 09:00' })
  await tap('10.00')
  expect(await answerDialog()).toMatch(told)
  expect(sent('envcash/add')).toHaveLength(count)
})

// the one to Alipay comes last: it waits for its review
test.each([
  ['wx', 'before', 'knows'],
  ['wx', 'before', 'ignores'],
  ['wx', 'after', 'knows'],
  ['wx', 'after', 'ignores'],
  ['qln', 'after', 'ignores'],
] as const)(
  'a payout to %s is made once; its answer got lost %s a service acted that %s the numbers',
  async (app, when, habit) => {
    const send = vi.mocked(fetch).getMockImplementation()!
    vi.mocked(fetch).mockImplementation((url, request) => {
      const headers = new Headers(request?.headers)
      if (habit === 'ignores') headers.delete('Idempotency-Key')
      return send(url, { ...request, headers })
    })
    const bind = app === 'wx' ? 'webln/bind' : 'aliapp/bind'
    await askService(bind, { ...signed('username', 'auth'), code: 'mine', authcode: 'mine' })
    vi.mocked(requestMerchantTransfer).mockImplementation(moveMoney)
    const balance = async () => Number((await askCashList('fufei'))!.fufei_amount)
    const before = await balance()
    let isLost = true
    answerWith('envcash/add', async (serve) => {
      // Lost 'before', the request never reaches the service; lost 'after', the service has acted
      // and only its answer is thrown away.
      const answer = !isLost || when === 'after' ? await serve() : undefined
      if (isLost) throw new TypeError('lost')
      return answer!
    })

    const done = vi.fn()
    // An Alipay payout ends in `done`, an accepted WeChat transfer in `back`; together they may
    // run only once.
    const isOver = () => expect(done.mock.calls.length + vi.mocked(back).mock.calls.length).toBe(1)
    async function payOut() {
      const { logic } = openPage(() => usePayout('fufei', done, { prefers: app }))
      await vi.waitFor(() => expect(logic.channel.value).toBe(app))
      dialogs.toast = undefined
      void logic.payOut('20.00')
      // `isOver` throws until the payout has ended, so this waits for a toast, a dialog or the
      // end, whichever comes first.
      await vi.waitFor(() => expect(dialogs.toast ?? dialogs.modals[0] ?? isOver()).not.toBeNull())
      if (dialogs.modals.length) expect(await answerDialog()).toMatch(/已提交/)
    }
    await payOut()
    isLost = false
    if (!done.mock.calls.length) await payOut()
    await vi.waitFor(isOver)
    // A payout made twice would take 40, one that never arrived 0.
    expect(await balance()).toBe(before - 20)
  },
)
