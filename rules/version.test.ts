/*
 * Checks that versions compare by number, where 10 is above 4, and a lacking part counts as 0.
 */
import { expect, test } from 'vitest'
import { compareVersions } from './version'

test.each([
  ['4.4.5', '4.4.5', 0],
  ['4.3.9', '4.4.5', -1],
  ['10.0.0', '4.4.5', 1],
  ['5', '4.4.5', 1],
  ['4.4', '4.4.5', -1],
])('%s against %s', (first, second, result) => {
  expect(Math.sign(compareVersions(first, second))).toBe(result)
})
