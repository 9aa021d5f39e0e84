/*
 * Checks that just a whole mobile number of eleven digits loses its middle; twelve digits stay as
 * they are.
 */
import { expect, test } from 'vitest'
import { shownName } from './shownName'

test.each([
  ['13800000001', '138****0001'],
  // as an answer may write it
  [13800000001, '138****0001'],
  ['138000000012', '138000000012'],
  ['abcdefghijk', 'abcdefghijk'],
  ['小区热心人老周', '小区热心人老周'],
  [null, ''],
])('strangers read %s as %s', (name, shown) => {
  expect(shownName(name)).toBe(shown)
})
