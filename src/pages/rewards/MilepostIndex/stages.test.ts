/*
 * Checks how an amount of water is turned into a stage, a bar, a pointer and markers, on four
 * stages listed from the last to the first, with strings and numbers mixed.
 */
import { expect, test } from 'vitest'
import { measure } from './stages'

const step = [
  [1000, '∞'],
  [500, 999],
  [100, '499'],
  [0, 99],
].map(([min_num, max_num]) => ({ min_num, max_num, credit_num: '0', target_image: '' }))

/**
 * For 600 the bar starts at 499 / 1000 * 50 = 24.95 and adds 100 / 499 of the remaining 75.05,
 * which makes 39.99.
 */
const cases: [
  amount: number | string,
  stage: number,
  length: number,
  pointer: number,
  markers: string,
][] = [
  [0, 3, 0, 4, ''],
  ['50', 3, 50.51, 50.51, ''],
  [100, 2, 4.95, 4.95, '1 at 4.95'],
  [600, 1, 39.99, 39.99, '2 at 24.95, 1 at 4.95'],
  [999, 1, 100, 91, '2 at 24.95, 1 at 4.95'],
  [5000, 0, 100, 91, '3 at 49.95, 2 at 24.95, 1 at 4.95'],
]

test.each(cases)('%s drops reach stage %i', (now_needs, stage, length, pointer, markers) => {
  const found = measure({ step, now_needs })
  expect(found.currentStage).toBe(stage)
  expect(found.barlength).toBeCloseTo(length, 1)
  expect(found.sjbarlength).toBeCloseTo(pointer, 1)
  expect(found.markers.map(({ number, place }) => `${number} at ${place}`).join(', ')).toBe(markers)
})
