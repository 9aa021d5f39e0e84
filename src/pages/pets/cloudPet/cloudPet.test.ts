import { expect, test } from 'vitest'
import { cleaning } from './pet'

const waiting = { begin_shovel_shit: '2026-12-24 08:00:00', end_shovel_shit: '2026-12-24 09:00:00' }

test.each([
  ['clean', { shovel_shit_status: 1, feed_status: 1 }],
  ['clean', { shovel_shit_status: '1', feed_status: '0', ...waiting }],
  ['feedFirst', { shovel_shit_status: 0, feed_status: 1, ...waiting }],
  ['wait', { shovel_shit_status: 0, feed_status: 0, ...waiting }],
  ['nothing', { shovel_shit_status: 0, feed_status: 0 }],
  ['nothing', {}],
])('the clean button says %s for %j', (what, pet) => {
  expect(cleaning(pet)).toBe(what)
})
