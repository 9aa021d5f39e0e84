import { beforeEach, expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { usePayout } from './usePayout'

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
    const end = payOut('20.00')
    expect(await answerDialog()).toBe('请稍后重试')
    await end
    expect(back).toHaveBeenCalledTimes(Number(isLeft))
  },
)

test('an account that is not known yet is asked for before another one is offered', async () => {
  const { logic } = openPage(() => usePayout('fufei', vi.fn()))
  answerWith('envcash/getapp', () => Response.json({ isSucess: true, data: { wx: 0, ali: 1 } }))
  await logic.offerBinding()
  expect([logic.isBinding.value, logic.channel.value]).toEqual([false, 'qln'])
  expect([sent('aliapp'), dialogs.modals]).toEqual([[], []])
})
