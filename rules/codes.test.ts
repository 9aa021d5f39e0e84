/*
 * Checks how isOn and isCode read numbers, texts and flags alike.
 */
import { expect, test } from 'vitest'
import { isCode, isOn } from './codes'

test.each([
  [1, true],
  ['1', true],
  [true, true],
  ['2', true],
  [0, false],
  ['0', false],
  [false, false],
  ['', false],
  [null, false],
  [undefined, false],
])('a flag that comes as %j is %s', (flag, isSet) => {
  expect(isOn(flag)).toBe(isSet)
})

test('a code is the same as a number, as a text and as a flag', () => {
  expect([103, '103'].map((code) => isCode(code, 103, 104))).toEqual([true, true])
  // true becomes "1" and misses 0, while false becomes "0" and matches.
  expect([true, 0, '0', false].map((code) => isCode(code, 0))).toEqual([false, true, true, true])
  // Texts are compared whole: "" isn't 0, and "1030" isn't 103.
  expect(['', undefined, '1030'].map((code) => isCode(code, 0, 103))).toEqual([false, false, false])
})
