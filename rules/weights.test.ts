import { expect, test } from 'vitest'
import { bookedWeight } from './weights'

const partner = { channel: 'vivadurazi' }
const student = { fixed_type: 'practice_certificate' }

test.each([
  [{}, '20-50KG', 3, '20-50KG'],
  [{}, '50KG以上', 4, '50KG以上'],
  // older texts
  [{}, '约5~40件', 1, '5-20KG'],
  [{}, '8KG以上', 1, '8KG以上'],
  [student, '8KG以上', 1, '8KG以上'],
  // no band of its own: it stays until another is chosen
  [{}, '20KG以上', 0, '20KG以上'],
  [{}, '8.4KG', 0, '8.4KG'],
  [partner, '约两袋', 0, '约两袋'],
  [{ type: 'book' }, '30本以上', 2, '30本以上'],
  [{ type: 'book' }, '5-10KG', 0, '5-10KG'],
  [partner, '6-10件', 1, '3-5KG'],
  [partner, '约3-5kg', 1, '3-5KG'],
  [partner, '5-10KG', 2, '5-10KG'],
  [partner, '10-20件', 2, '5-10KG'],
  [partner, '10-30KG', 3, '10-30KG'],
  [partner, '60件以上', 4, '30KG以上'],
  [partner, '30kg以上', 4, '30KG以上'],
])('an order %o of "%s" stands at band %i with "%s"', (values, weight, scaleflag, scale) => {
  const order = { type: 'clothes', weight, ...values }
  expect(bookedWeight(order)).toEqual({ scaleflag, scale })
  // what was sent for it reads as the same
  expect(bookedWeight({ ...order, weight: scale }).scale).toBe(scale)
})
