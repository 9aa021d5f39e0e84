/*
 * Checks which days and hours a courier can be booked for around noon, and which prices an order
 * shows by its status.
 */
import { expect, test } from 'vitest'
import { isLuxuryTime, luxuryDays, luxuryPrices, luxuryTimes } from './luxury'

test.each([
  ['2026-12-23T11:59', ['2026-12-23', '2026-12-24', '2026-12-25'], '13:00', 5],
  ['2026-12-23T12:00', ['2026-12-24', '2026-12-25', '2026-12-26'], '8:00', 10],
  ['2026-12-31T15:00', ['2027-01-01', '2027-01-02', '2027-01-03'], '8:00', 10],
])('at %s a courier can come from the first of three days', (moment, days, first, count) => {
  const now = new Date(moment)
  expect(luxuryDays(now)).toEqual(days)
  const times = luxuryTimes(days[0], now)
  expect([times[0], times.length]).toEqual([first, count])
  // The ten hours run from 8:00 to 17:00; only today's list loses its first five.
  expect(luxuryTimes(days[1], now)).toHaveLength(10)
})

test('a time that was chosen in the morning is gone after noon', () => {
  expect(isLuxuryTime('2026-12-23', '13:00', new Date('2026-12-23T11:00'))).toBe(true)
  // luxuryTimes would still list 13:00 here; the time fails because today has left luxuryDays at
  // noon.
  expect(isLuxuryTime('2026-12-23', '13:00', new Date('2026-12-23T12:30'))).toBe(false)
})

test('a thing that came back unseen has no price of an appraisal', () => {
  expect(luxuryPrices({ status: '9', identify_result: '1' })).toEqual(['first', 'true'])
  expect(luxuryPrices({ status: 9, identify_result: 0 })).toEqual(['first'])
  // A status without an entry shows no price.
  expect(luxuryPrices({ status: 77 })).toEqual([])
})
