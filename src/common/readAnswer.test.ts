/*
 * Checks how irregular answers are evened out: nulls dropped at any depth, and lists read from
 * whatever shape they come in.
 */
import { expect, test } from 'vitest'
import { dropNulls, readList } from './readAnswer'

test('null is a missing field however deep, and takes no place away in a list', () => {
  const answer = { name: null, days: [null, { gift: null, count: 0 }], note: '' }
  const { name, days, note } = dropNulls(answer)
  expect([name, note]).toEqual([undefined, ''])
  // The null day stays as `undefined`, so the second keeps index 1.
  expect(days).toEqual([undefined, { count: 0 }])
  expect(days[1]).not.toHaveProperty('gift')
})

// Numbered keys make a list whose gaps close up.
test.each([
  [['a'], ['a']],
  [{ 0: 'a', 2: 'b' }, ['a', 'b']],
  [{}, []],
  ['', []],
  [null, []],
  [undefined, []],
])('a list that comes as %j is %j', (told, list) => {
  expect(readList<string>(told)).toEqual(list)
})
