/*
 * Runs `priceOf` over a table of goods, each with the amount, tag and deduction expected for a
 * user or a guest.
 */
import { expect, test } from 'vitest'
import type { Good } from '@/common/mall/goods'
import { priceOf } from './my-good'

/**
 * The amounts all differ, so a shown number tells which field it was taken from.
 */
const money = {
  integral: '50.00',
  user_after_deduction_rmb: '42.00',
  most_deduction_rmb: '45.00',
  credit_rmb_deduction: '5.00',
  user_credit_deduction: 0,
  user_coupon_deduction: '3.00',
}

// An empty price of the user's own means a guest's answer even when `isGuest` is false: type 3
// then shows 45.00 less 5.00, without the coupon tag that type 2 keeps for guests.
test.each<[string, Partial<Good>, isGuest: boolean, ...shown: unknown[]]>([
  ['coins', { paytype: '1', price: 100 }, false, 100, '', ''],
  [
    'coins with a coupon',
    { paytype: 0, price: 100, points_discount_price: 80 },
    true,
    80,
    '折后',
    '',
  ],
  ['yuan', { paytype: '2', ...money }, false, '42.00', '券后价', ''],
  ['yuan for a guest', { paytype: '2', ...money }, true, '50.00', '券后价', ''],
  [
    'yuan less coins',
    { paytype: '3', ...money, user_credit_deduction: '8.00' },
    false,
    '42.00',
    '券后价',
    '8.00',
  ],
  ['yuan, but no coins to take off', { paytype: '3', ...money }, false, '42.00', '券后价', ''],
  [
    'yuan less coins, as told to an expired login',
    { paytype: '3', ...money, user_after_deduction_rmb: '' },
    false,
    '45.00',
    '',
    '5.00',
  ],
  ['yuan less coins for a guest', { paytype: '3', ...money }, true, '45.00', '', '5.00'],
])('the price in %s', (_, good, isGuest, ...shown) => {
  const { amount, tag, deduction } = priceOf(good, isGuest)
  expect([amount, tag, deduction]).toEqual(shown)
})
