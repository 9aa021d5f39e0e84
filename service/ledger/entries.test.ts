/*
 * Tests that entries and the sums in the account stay in step through opening, giving, taking and
 * returning. The accounts share one store but differ in user, and the clock stands still.
 */
import { expect, test } from 'vitest'
import type { Area } from '../area'
import { openStore } from '../testing'
import { entriesOf, everGot, give, giveBack, take } from './entries'
import { newUser, users } from './users'

const now = Date.parse('2026-12-01T10:00')
const store = openStore(() => now)
const area: Area = {
  endpoints: {},
  entries: () => ({
    luniao: [
      { asset: 'coins', amount: 300, reason: '签到', at: now - 9e8 },
      { asset: 'coins', amount: -50, reason: '抽奖', at: now - 8e8 },
    ],
  }),
}
const call = { store, now, areas: [area] }

test('a sample account keeps its figures, whatever the areas have in their samples', () => {
  const [user] = users(store)
  const entries = entriesOf(call, user).filter(({ asset }) => asset === 'coins')
  // The samples earn 300 and spend 50; the opening entries make up the rest. Were credittop 1000
  // and credit 600, they would be 700 and -350, and 700 - 350 + 300 - 50 is 600 again.
  const [got, spent] = [user.credittop - 300, user.credittop - user.credit - 50]
  expect(entries.map(({ amount }) => amount)).toEqual([got, -spent, 300, -50])
  expect(everGot(call, user, 'coins')).toBe(user.credittop)
})

test('what comes back was not earned again', () => {
  // This user isn't among those in the store, so the ledger falls back on this very object and
  // changes it.
  const user = newUser(store.chance, now)
  give(call, user, 'coins', 100, '签到')
  take(call, user, 'coins', 80, '充值', '1')
  giveBack(call, user, 'coins', 80, '充值失败退还', '1')
  expect([user.credit, user.credittop, everGot(call, user, 'coins')]).toEqual([100, 100, 100])
})

test('the balance is what was given less what was taken, and nothing is taken that is not there', () => {
  const user = newUser(store.chance, now)
  give(call, user, 'money', 0.1, '奖励')
  give(call, user, 'money', 0.2, '奖励')
  expect(user.money).toBe(0.3)
  expect(() => take(call, user, 'money', 0.31, '提现')).toThrow('余额不足')
  take(call, user, 'money', 0.3, '提现')
  give(call, user, 'money', 0, '奖励')
  // Three entries: the refused 0.31 and the gift of 0 leave none.
  expect([user.money, everGot(call, user, 'money'), entriesOf(call, user).length]).toEqual([
    0, 0.3, 3,
  ])
})

test('a balance that was changed by hand in the data file counts from then on', () => {
  const user = newUser(store.chance, now)
  give(call, user, 'coins', 5, '签到')
  user.credit = 5000
  take(call, user, 'coins', 800, '兑换', '1')
  // The sum goes on from the changed balance, 5000 - 800, and isn't added up anew from the
  // entries.
  expect(user.credit).toBe(4200)
})
