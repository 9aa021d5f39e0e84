/*
 * Runs priceOrder on amounts in cents and checks totals, covered lines and coupon shares, then how
 * twoPlaces pads decimals without rounding.
 */
import { expect, test } from 'vitest'
import { type OrderTerms, priceOrder, toYuan, twoPlaces } from './mallPrice'

const line = { money: 990, coins: 100, off: 100, hasCoupon: true }
const terms = { postage: 0, balance: 500, usesCoins: true }

// A rate of 9 takes 99 of 990 cents off, and the coins 100 more: 791. An amount of 9 yuan leaves
// 90 cents, less than the coins' 100, so they stay unspent.
test.each<[string, Partial<OrderTerms>, ...price: unknown[]]>([
  ['coins', {}, '8.90', 100],
  ['coins that are kept', { usesCoins: false }, '9.90', 0],
  ['too few coins', { balance: 99 }, '9.90', 0],
  ['coins and a rate', { coupon: { isRate: true, price: 9 } }, '7.91', 100],
  ['an amount that leaves no room for coins', { coupon: { isRate: false, price: 9 } }, '0.90', 0],
  ['an amount above the price', { coupon: { isRate: false, price: 30 }, postage: 600 }, '6.00', 0],
])('an order with %s', (_, own, ...expected) => {
  const { total, spentCoins } = priceOrder([line], { ...terms, ...own })
  expect([toYuan(total), spentCoins]).toEqual(expected)
})

test('coins go to the lines that take most; a coupon is shared out to the last cent', () => {
  const lines = [300, 400, 100, 300].map((coins) => ({ money: 3000, coins, off: coins }))
  // The 400 coins go first; 300 no longer fit into the remaining 100, but the line with 100 does.
  expect(priceOrder(lines, terms)).toMatchObject({
    covered: [false, true, true, false],
    coins: 500,
  })

  const coupon = { isRate: false, price: 10 }
  const three = lines.slice(1).map((one) => ({ ...one, hasCoupon: true }))
  // Each line counts as 33% of 9000, so 330 of 1000 cents; the last takes the remaining 340.
  expect(priceOrder([lines[0], ...three], { ...terms, coupon }).shares).toEqual([0, 330, 330, 340])
})

test('coins pay for all of a line only without a coupon, and never for all of an order', () => {
  const paid = { money: 100, coins: 100, off: 100, hasCoupon: true }
  const lines = [paid, { ...paid, money: 3000 }]
  expect(priceOrder(lines, terms)).toMatchObject({ covered: [true, true], total: 2900 })
  const coupon = { isRate: false, price: 1 }
  // The coupon's share of 3 cents leaves 97 to pay, not above the 100 that coins take off.
  expect(priceOrder(lines, { ...terms, coupon }).covered).toEqual([false, true])
  expect(priceOrder([paid], terms)).toMatchObject({ canUseCoins: false, total: 100 })
})

test.each([
  [0, '0.00'],
  ['1.5', '1.50'],
  [1.234, '1.234'],
])('%s reads %s in an order', (amount, text) => {
  expect(twoPlaces(amount)).toBe(text)
})
