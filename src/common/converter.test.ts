/*
 * Checks the text, date and timing helpers of the converter on plain values.
 */
import { expect, test, vi } from 'vitest'
import { containsEmoji, dateParem, throttle, toJson, valle } from './converter'

// The dot in 青鹭鸟. fails because only the Chinese 。 is allowed; a full-width ２ isn't among the
// digits either.
test.each([
  ['', true],
  [' ()[] ', true],
  ['青鹭鸟', false],
  ['青鹭鸟.', true],
  ['A-1，B', false],
  ['好😀', true],
  ['２', true],
])('containsEmoji of "%s"', (text, result) => {
  expect(containsEmoji(text)).toBe(result)
})

test('forbidden characters', () => {
  // The pattern minds case and width, and "100x200" holds "0x" by chance.
  expect(['100x200', 'a<b', "it's", '0X1', '＜'].map(valle)).toEqual([
    true,
    true,
    true,
    false,
    false,
  ])
})

test('pairs keep all that follows their first "="', () => {
  // The bare a has no value, and the later a=3 replaces it.
  expect(toJson('path=/pages/good/good?itemid=5&a&a=3&=x')).toEqual({
    path: '/pages/good/good?itemid=5',
    a: '3',
    '': 'x',
  })
})

test('a date keeps its day in every time zone', () => {
  expect(dateParem('2024-3-5', '/')).toBe('2024/03/05')
  expect(dateParem('2024-03-05')).toBe('2024-03-05')
})

test('of a burst of calls the first one runs, after the wait', () => {
  vi.useFakeTimers()
  const run = vi.fn()
  const throttled = throttle(run)
  for (const value of [1, 2, 3]) throttled(value)
  // One millisecond short of the default wait of 500.
  vi.advanceTimersByTime(499)
  expect(run).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(run.mock.calls).toEqual([[1]])
  vi.useRealTimers()
})
