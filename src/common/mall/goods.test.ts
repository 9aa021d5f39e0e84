/*
 * Checks which option values `readValues` strikes out beside a given choice; 白 is in no
 * combination, so it is off each time.
 */
import { expect, test } from 'vitest'
import { readValues } from './goods'

const options = [
  {
    name: '颜色',
    child: [
      { name: '深蓝', key: ['0-0-0', '0-1-0'] },
      { name: '浅蓝', key: ['1-0-0'] },
      { name: '白', key: [] },
    ],
  },
  {
    name: '尺码',
    child: [
      { name: 'S', key: ['0-0-0', '1-0-0'] },
      { name: 'L', key: ['0-1-0'] },
    ],
  },
]

// [-1, 1] chooses only L: 浅蓝 has just 1-0-0, whose second place isn't 1.
test.each([
  [[], ['白']],
  [
    [-1, 1],
    ['浅蓝', '白'],
  ],
  [[1], ['白', 'L']],
  [[0, 0], ['白']],
])('with %j chosen, %j are struck out', (chosen, off) => {
  const values = readValues(options, chosen).flatMap((option) => option.values)
  expect(values.filter(({ isOff }) => isOff).map(({ name }) => name)).toEqual(off)
})
