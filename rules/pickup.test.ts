/*
 * Checks how the choice of a pickup depends on the clock, at fixed moments near a year's end.
 * Offered days and windows come first, then whether an earlier choice is kept and can still be
 * sent, and last how a window's name turns into its two times and back.
 */
import { expect, test } from 'vitest'
import {
  canBeSent,
  isOver,
  openWindows,
  pickupDates,
  type PickupMode,
  pickupText,
  validPickup,
  windowName,
  windowTimes,
} from './pickup'

/**
 * Without a zone the text is read as local time, which is what getHours returns; the 30 seconds
 * are dropped when minutes are compared.
 */
const at = (time: string) => new Date(`2026-12-24T${time}:30`)
const today = '2026-12-24'
const tomorrow = '2026-12-25'

// A window needs 40 minutes before its end: at 09:20, 8:00-10:00 has exactly 40 and stays; at
// 09:21 it drops out and seven become six.
test.each<[PickupMode, string, string, string, number]>([
  // mode, time, first day, its first window, how many windows it has
  ['slots', '07:54', today, '8:00-10:00', 6],
  ['slots', '07:55', today, '当前两小时', 7],
  ['slots', '09:20', today, '当前两小时', 7],
  ['slots', '09:21', today, '当前两小时', 6],
  ['slots', '17:21', today, '当前两小时', 2],
  ['slots', '18:19', today, '当前两小时', 2],
  ['slots', '18:20', tomorrow, '8:00-10:00', 6],
  ['halfDays', '07:54', today, '8:00-12:00', 2],
  ['halfDays', '07:55', today, '12:00-18:00', 1],
  ['halfDays', '11:54', today, '12:00-18:00', 1],
  ['halfDays', '11:55', tomorrow, '8:00-12:00', 2],
  ['days', '11:55', tomorrow, '', 1],
])('%s at %s begin on %s with "%s"', (mode, time, date, brandtime, count) => {
  const now = at(time)
  expect(validPickup(undefined, mode, now)).toEqual({ date, brandtime })
  expect(openWindows(mode, date, now)).toHaveLength(count)
})

test('days are calendar days, also across a year end', () => {
  expect(pickupDates('slots', at('12:00'))).toHaveLength(14)
  expect(pickupDates('slots', at('18:20')).at(-1)).toBe('2027-01-07')
  expect(pickupDates('halfDays', at('11:54'))).toHaveLength(31)
  // The last half day stays 30 days ahead, so losing today shortens the list, whereas the slots
  // shift as a whole and keep 14 days.
  expect(pickupDates('halfDays', at('11:55'))).toHaveLength(30)
  expect(pickupDates('halfDays', at('11:55')).at(-1)).toBe('2027-01-23')
})

test('a choice stays until it can no longer be had', () => {
  const chosen = { date: tomorrow, brandtime: '14:00-16:00' }
  expect(validPickup(chosen, 'slots', at('18:30'))).toBe(chosen)
  // another region's couriers come on the same day
  expect(validPickup(chosen, 'halfDays', at('09:00'))).toEqual({
    date: tomorrow,
    brandtime: '8:00-12:00',
  })
  const soon = { date: today, brandtime: '当前两小时' }
  expect(validPickup(soon, 'slots', at('18:20'))).toEqual({
    date: tomorrow,
    brandtime: '8:00-10:00',
  })
})

// Sending outlasts choosing: 14:00-16:00 can last be chosen at 15:20, yet may still be sent at
// 15:34.
test.each([
  ['14:00-16:00', '15:34', true],
  ['14:00-16:00', '15:36', false],
  ['当前两小时', '07:55', true],
  ['当前两小时', '18:34', true],
  ['当前两小时', '18:35', false],
])('"%s" that was chosen for today can be sent at %s: %s', (brandtime, time, can) => {
  expect(canBeSent({ date: today, brandtime }, 'slots', at(time))).toBe(can)
})

// The two-hour window starts five minutes from now and ends at 19:00 at the latest; at 18:55 start
// and end meet, so it is over.
test.each([
  // the clock runs on between choosing and sending
  ['当前两小时', '09:00', '09:05', '11:05', false],
  ['当前两小时', '16:55', '17:00', '19:00', false],
  ['当前两小时', '16:56', '17:01', '19:00', false],
  ['当前两小时', '18:54', '18:59', '19:00', false],
  ['当前两小时', '18:55', '19:00', '19:00', true],
  ['当前两小时', '23:57', '00:02', '19:00', true],
  ['8:00-10:00', '09:59', '08:00', '10:00', false],
  ['8:00-10:00', '10:00', '08:00', '10:00', true],
  ['12:00-18:00', '07:00', '12:00', '18:00', false],
  ['', '12:00', '', '', false],
])('"%s" sent at %s is %s to %s', (brandtime, time, start, end, over) => {
  expect(windowTimes(brandtime, at(time))).toEqual({ start, end })
  expect(isOver({ date: today, brandtime }, at(time))).toBe(over)
  // A past day is over whatever its window, even an empty one.
  expect(isOver({ date: '2026-12-23', brandtime }, at(time))).toBe(true)
})

test('the form names the weekday where couriers have windows', () => {
  expect(pickupText({ date: today, brandtime: '当前两小时' }, 'slots')).toBe(
    '2026-12-24 星期四 当前两小时',
  )
  expect(pickupText({ date: today, brandtime: '' }, 'days')).toBe(today)
})

test.each([
  ['08:00', '10:00', '8:00-10:00'],
  ['09:05', '11:05', '9:05-11:05'],
  ['10:00', '', '10:00-'],
  ['', '', ''],
])('a window booked from "%s" to "%s" goes back unchanged', (start, end, name) => {
  // The start loses one leading zero and padding restores it; a missing end keeps the hyphen.
  expect(windowName(start, end)).toBe(name)
  expect(windowTimes(name, at('12:00'))).toEqual({ start, end })
})
