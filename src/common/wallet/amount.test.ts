/*
 * Types sample amounts into `cleanAmount`, where a ninth digit, a third decimal or a second point
 * gets dropped.
 */
import { expect, test } from 'vitest'
import { cleanAmount } from './amount'

test.each([
  ['.', '0.'],
  ['00', '0'],
  ['05', '5'],
  ['05.5', '5.5'],
  ['123456789', '12345678'],
  ['1.234', '1.23'],
  ['1..', '1.'],
  ['1.2.', '1.2'],
  ['12.5', '12.5'],
  ['', ''],
])('the typed amount "%s" becomes "%s"', (typed, text) => {
  expect(cleanAmount(typed)).toBe(text)
})
