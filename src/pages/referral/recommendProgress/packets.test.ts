/*
 * Checks what a tap on a red packet leads to, and how a countdown is written.
 */
import { expect, test } from 'vitest'
import { tapPacket, timeLeft } from './packets'

const once = { toast: '每人只能领取一次红包哦~' }

test.each([
  // states, tapped, whether the time is over
  [[1, 1, 1], 0, false, { dialog: 'invite' }],
  [[1, 1, 1], 0, true, { toast: '很遗憾，活动时间结束' }],
  [[3, 1, 1], 0, false, { dialog: 'wait' }],
  [[2, 3, 1], 1, false, { dialog: 'wait' }],
  [[2, 3, 1], 0, false, undefined],
  [['2', '2', '3'], 2, false, { dialog: 'channel' }],
  [[2, 4, 1], 0, false, once],
  [[2, 4, 1], 1, false, once],
  [[2, 4, 1], 2, true, once],
  [[7, 1, 1], 0, false, once],
])(
  'with the red packets %j a tap on number %i (over: %s) gives %j',
  (states, place, isOver, result) => {
    expect(tapPacket(states, place, isOver)).toEqual(result)
  },
)

test.each([
  [5, '0天0时0分05秒'],
  [60, '0天0时01分00秒'],
  [3600, '0天01时0分00秒'],
  [86_400, '1天00时0分00秒'],
])('%i seconds read %s', (seconds, text) => {
  expect(timeLeft(seconds).flat().join('')).toBe(text)
})
