import { dayText, isStillOpen, later, twoDigits } from './dates'

/** When a courier comes: the day, as "2026-12-24", and the window as the form names it. */
export interface Pickup {
  date: string
  brandtime: string
}

/**
 * What a region lets one choose: a courier's window on one of the next days; half a day of the next
 * month; or a day alone, as for books.
 */
export type PickupMode = 'slots' | 'halfDays' | 'days'

export const withinTwoHours = '当前两小时'

/** In the order of their display; the last one begins before the one before it ends. */
export const courierWindows = [
  withinTwoHours,
  '8:00-10:00',
  '10:00-12:00',
  '12:00-14:00',
  '14:00-16:00',
  '16:00-18:00',
  '17:00-19:00',
]

export const morning = '8:00-12:00'
const afternoon = '12:00-18:00'

/** What a region lets one choose where such a window can be had. */
export function modeOf(brandtime: string): PickupMode {
  return [morning, afternoon].includes(brandtime) ? 'halfDays' : 'slots'
}

/** Couriers start at eight, and five minutes before that one can already be called. */
const firstCall = minutes('07:55')
const lastCall = minutes('18:20')
const morningsEnd = minutes('11:55')

/** The days that can be chosen at a moment; `slotDays` is how many the windows are offered for. */
export function pickupDates(mode: PickupMode, now: Date, slotDays = 14): string[] {
  const clock = minutesOf(now)
  const first = Number(clock >= (mode === 'slots' ? lastCall : morningsEnd))
  const last = mode === 'slots' ? first + slotDays - 1 : 30
  return Array.from({ length: last - first + 1 }, (_, index) => dayText(later(now, first + index)))
}

/** The windows that can be chosen for a day at a moment. */
export function openWindows(mode: PickupMode, date: string, now: Date): string[] {
  if (mode === 'days') return ['']
  const isToday = date === dayText(now)
  const clock = minutesOf(now)
  if (mode === 'halfDays') return isToday && clock >= firstCall ? [afternoon] : [morning, afternoon]
  return courierWindows.filter((window) => {
    if (window === withinTwoHours) return isToday && clock >= firstCall
    return !isToday || minutes(window.slice(-5)) - clock >= 40
  })
}

/** Whether a pickup can be chosen at a moment. */
function isOpen({ date, brandtime }: Pickup, mode: PickupMode, now: Date): boolean {
  return pickupDates(mode, now).includes(date) && openWindows(mode, date, now).includes(brandtime)
}

/** Whether a pickup that was chosen can be sent at a moment, and a courier can still come. */
export function canBeSent(pickup: Pickup, mode: PickupMode, now: Date): boolean {
  return !isOver(pickup, now) && isStillOpen((moment) => isOpen(pickup, mode, moment), now)
}

/** What was chosen as long as it can be had; else the first window of its day, or of the first day. */
export function validPickup(chosen: Pickup | undefined, mode: PickupMode, now: Date): Pickup {
  if (chosen && isOpen(chosen, mode, now)) return chosen
  const dates = pickupDates(mode, now)
  const date = chosen && dates.includes(chosen.date) ? chosen.date : dates[0]
  return firstPickup(mode, date, now)
}

/** A day with the first window that can be chosen for it. */
function firstPickup(mode: PickupMode, date: string, now: Date): Pickup {
  return { date, brandtime: openWindows(mode, date, now)[0] }
}

/** The pickup as the form shows it. */
export function pickupText({ date, brandtime }: Pickup, mode: PickupMode): string {
  return [date, mode === 'slots' && weekday(date), brandtime].filter(Boolean).join(' ')
}

export function weekday(date: string): string {
  return `星期${'日一二三四五六'[new Date(`${date}T00:00`).getDay()]}`
}

/** A window's start and end as the service takes them, "08:00" and "10:00"; both may be empty. */
export function windowTimes(brandtime: string, now: Date): { start: string; end: string } {
  if (brandtime === withinTwoHours) {
    const clock = minutesOf(now)
    return { start: time(clock + 5), end: clock <= minutes('16:55') ? time(clock + 125) : '19:00' }
  }
  const [, start = '', end = ''] = /^(.*?)-(.*)$/.exec(brandtime) ?? []
  return { start: start && start.padStart(5, '0'), end }
}

/** The window of a booked order, as the form names it. */
export function windowName(start = '', end = ''): string {
  return start || end ? `${start.replace(/^0/, '')}-${end}` : ''
}

/** Whether couriers are on their way at such a time, from "08:00" to "10:00". */
export function isCourierTime(start: string, end: string): boolean {
  return start >= '08:00' && end <= '19:00'
}

/** Whether no courier can come any more: the window is over, or would end before it starts. */
export function isOver({ date, brandtime }: Pickup, now: Date): boolean {
  const today = dayText(now)
  const { start, end } = windowTimes(brandtime, now)
  if (date !== today || !end) return date < today
  return end <= start || end <= time(minutesOf(now))
}

function minutes(text: string): number {
  const [hour, minute] = text.split(':').map(Number)
  return hour * 60 + minute
}

function minutesOf(now: Date): number {
  return now.getHours() * 60 + now.getMinutes()
}

function time(clock: number): string {
  return `${twoDigits(Math.floor(clock / 60) % 24)}:${twoDigits(clock % 60)}`
}
