/*
 * Checks how coins lower the price of a top-up and which phone numbers each kind of credit
 * accepts, one table of cases for each.
 */
import { expect, test } from 'vitest'
import { deduct, isMallTopUpNumber, isTopUpNumber } from './topUp'

// Coins go in steps of eight, and a tenth stays to pay: 2391 coins make 298 steps, 2384 coins, and
// leave 0.2 of 30 yuan.
test.each([
  [7, 30, 0, '30.0'],
  [8, 30, 8, '29.9'],
  [100, 30, 96, '28.8'],
  [656, 30, 656, '21.8'],
  [2391, 30, 2384, '0.2'],
  [2392, 30, 2392, '0.1'],
  [99_999, 100, 7992, '0.1'],
  [1576, 19.8, 1576, '0.1'],
  [1600, 19.9, 1584, '0.1'],
])('%d coins take off %d yuan: %d coins, and %s yuan are left', (balance, price, coins, cash) => {
  expect(deduct(balance, price)).toEqual({ coins, cash })
})

test.each([
  ['13800000001', true, true, true],
  ['19300000001', true, false, false],
  ['14800000001', true, true, false],
  ['19200000001', false, false, false],
  ['16000000001', false, false, false],
  ['1380000000', false, false, false],
  ['1380000000a', false, false, false],
])(
  'the number %s takes credit: %s, a membership: %s, credit of the mall: %s',
  (number, ...takes) => {
    const isTaken = [isTopUpNumber(number), isTopUpNumber(number, true), isMallTopUpNumber(number)]
    expect(isTaken).toEqual(takes)
  },
)
