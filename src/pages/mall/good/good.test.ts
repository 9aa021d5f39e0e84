/*
 * Covers the choice of a variant after a return to the page, and the obstacle shown without a
 * valid login.
 */
import { expect, test, vi } from 'vitest'
import { changeUser } from '@/common/user'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useGood } from './good'

test('who comes back from the checkout chooses anew', async () => {
  await logIn()
  const { logic, show } = openPage(useGood, { itemid: '834' })
  await vi.waitFor(() => expect(logic.chosen.value.length).toBeGreaterThan(0))
  const first = logic.chosen.value.map(() => 0)
  // `with` makes a copy, so `first` keeps its zeros for the comparison at the end.
  logic.chosen.value = first.with(0, 1)
  // With only one piece left, `add` would show a toast and keep the number at 1.
  await vi.waitFor(() => expect(logic.residueAmount.value).toBeGreaterThan(1))
  logic.add(1)
  expect(logic.symbolNum.value).toBe(2)

  await show(false)
  await show(true)
  expect([logic.chosen.value, logic.symbolNum.value]).toEqual([first, 1])
})

test('whoever has coins reads nothing of too few when the login has expired', async () => {
  await logIn()
  changeUser({ token: 'expired' })
  const { logic } = openPage(useGood, { itemid: '801' })
  await vi.waitFor(() => expect(logic.main.value).toBeDefined())
  // The empty text means that nothing stands in the way of buying.
  expect([logic.isInCoins.value, logic.obstacle.value]).toEqual([true, ''])
})
