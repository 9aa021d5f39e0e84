/*
 * Pins down the cutoff: from 11:55 on, the first day offered is tomorrow, with both its periods
 * open.
 */
import { expect, test } from 'vitest'
import { applianceDays, appliancePeriods, openPeriods, periodTimes } from './appliances'

test.each([
  ['2026-12-23T11:54', '2026-12-23', '12:00', 1],
  ['2026-12-23T11:55', '2026-12-24', '09:00', 2],
  ['2026-12-31T13:00', '2027-01-01', '09:00', 2],
])('at %s the first of seven days is %s, from %s on', (moment, first, start, count) => {
  const now = new Date(moment)
  const days = applianceDays(now)
  expect([days[0], days.length]).toEqual([first, 7])
  const periods = openPeriods(first, now)
  expect([periodTimes(periods[0])[0], periods.length]).toEqual([start, count])
  // Only today loses its morning, so the second day offers both periods at any hour.
  expect(openPeriods(days[1], now)).toEqual(appliancePeriods)
})
