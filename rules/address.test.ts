/*
 * Feeds readMobile one number in several spellings and expects its bare eleven digits; a text
 * whose digits make no mobile number has to come back unchanged.
 */
import { expect, test } from 'vitest'
import { readMobile } from './address'

test.each([
  ['139 0000 1111', '13900001111'],
  ['139-0000-1111', '13900001111'],
  ['+8613900001111', '13900001111'],
  ['0086 139 0000 1111', '13900001111'],
  ['\u202d13900001111\u202c', '13900001111'],
  // still being written, too long, or of another kind
  ['139 0000 111', '139 0000 111'],
  ['139000011112', '139000011112'],
  ['021-6288 0000', '021-6288 0000'],
])('of a phone number written %j, %j is kept', (text, kept) => {
  expect(readMobile(text)).toBe(kept)
})
