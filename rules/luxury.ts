import { isCode } from './codes'
import { dayText, later } from './dates'

/** What luxury goods are bought, in the order of the tabs; orders name them in words of their own. */
export const luxuryCategories = [
  { id: '1002', name: '箱包', orderName: '箱包' },
  { id: '1001', name: '腕表', orderName: '腕表' },
  { id: '1003', name: '首饰', orderName: '珠宝饰品' },
]

/** How an order names a category. */
export function luxuryOrderName(id: string): string {
  return luxuryCategories.find((one) => one.id === id)?.orderName ?? '珠宝饰品'
}

/** Where an order stands; the service has words for each. */
export const luxuryStatus = {
  /** the photos are looked at */
  asked: 0,
  /** the first quote waits for the user */
  quoted: 1,
  /** a courier fetches the thing */
  booked: 2,
  cancelled: 3,
  /** sold at the price of the appraisal, and paid */
  agreed: 4,
  paid: 5,
  /** it goes back, and has arrived */
  returning: 8,
  returned: 9,
  /** it is appraised */
  received: 10,
  /** the price of the appraisal waits for the user */
  appraised: 13,
} as const
export type LuxuryStatus = (typeof luxuryStatus)[keyof typeof luxuryStatus]

/** A price by what it rests on: photos, the thing itself, or the sale. */
export type LuxuryPrice = 'first' | 'true' | 'sold'

const prices: Partial<Record<LuxuryStatus, LuxuryPrice[]>> = {
  1: ['first'],
  13: ['first', 'true'],
  2: ['first'],
  4: ['true', 'sold'],
  5: ['true', 'sold'],
  8: ['first', 'true'],
  9: ['first', 'true'],
  10: ['first'],
}

/** The prices that an order shows; one that came back shows the appraisal's only if there was one. */
export function luxuryPrices({
  status,
  identify_result,
}: {
  status: unknown
  identify_result?: unknown
}): LuxuryPrice[] {
  const shown = prices[Number(status) as LuxuryStatus] ?? []
  const isBackUnseen = isCode(status, luxuryStatus.returned) && !isCode(identify_result, 1)
  return isBackUnseen ? ['first'] : shown
}

/** Whether an order waits for a decision of its user. */
export function isLuxuryDecision(status: unknown): boolean {
  return isCode(status, luxuryStatus.quoted, luxuryStatus.appraised)
}

const hours = Array.from({ length: 10 }, (_, index) => `${index + 8}:00`)

/** The three days on which a courier can fetch a thing: the first is today until noon. */
export function luxuryDays(now: Date): string[] {
  const first = Number(now.getHours() >= 12)
  return [0, 1, 2].map((more) => dayText(later(now, first + more)))
}

/** The times of one of these days; today's begin after noon. */
export function luxuryTimes(day: string, now: Date): string[] {
  return day === dayText(now) ? hours.slice(5) : hours
}

/** Whether such a time can be chosen at a moment. */
export function isLuxuryTime(day: string, time: string, now: Date): boolean {
  return luxuryDays(now).includes(day) && luxuryTimes(day, now).includes(time)
}
