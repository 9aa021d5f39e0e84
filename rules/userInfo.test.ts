/*
 * Checks how member levels, coins, counts and days are turned into what a user reads, with figures
 * given both as numbers and as text, and with values on either side of a limit.
 */
import { expect, test } from 'vitest'
import { cappedCount, coinText, daysSince, memberGrade, plainFigure, userLevel } from './userInfo'

test.each([
  [1, '普通会员', 'V1'],
  ['3', '黄金会员', 'V3'],
  [5, '黑金会员', 'V5'],
  [6, '黑钻会员', 'V6'],
  [0, '黑钻会员', 'V6'],
  ['', '黑钻会员', 'V6'],
  [7, '黑钻会员', 'V6'],
])('member level %j is %s', (level, title, short) => {
  expect(memberGrade(level)).toEqual({ title, short })
})

test('the user level follows the coins ever earned', () => {
  const levels = [0, 99, 100, '299', 300, 4399, 4400, 90_000].map(userLevel)
  expect(levels).toEqual(['1', '1', '2', '2', '3', '9', '10', '10'])
})

test('long figures are cut, never rounded up', () => {
  // Cutting happens at hundreds of coins: 99,999 gives 999 hundreds and so 9.99万, where rounding
  // would show 10万. A balance below zero gives an empty text.
  const balances = [-1, 0, '9999', 10_000, 10_009, 12_000, 12_345, 99_999, 1_234_567]
  expect(balances.map(coinText)).toEqual([
    '',
    '0',
    '9999',
    '1万',
    '1万',
    '1.2万',
    '1.23万',
    '9.99万',
    '123.45万',
  ])
  expect([0, 99, '100'].map(cappedCount)).toEqual(['0', '99', '99+'])
  expect([0.1 + 0.2, 12.5, '36.50'].map(plainFigure)).toEqual([0.3, 12.5, '36.50'])
})

test('days count when they are over', () => {
  const start = 1_700_000_000
  const hours = (count: number) => daysSince(start, (start + count * 3600) * 1000)
  expect([hours(0), hours(23.9), hours(24), hours(60)]).toEqual([0, 0, 1, 2])
})
