import { dayText, later } from './dates'

/** The kinds of big appliances that are fetched, in the order of their display. */
export const applianceTypes = [
  { type: 1, name: '冰箱', category: '83', picture: 'bingxiang' },
  { type: 2, name: '彩电', category: '81', picture: 'caidian' },
  { type: 3, name: '空调', category: '', picture: 'kongtiao' },
  { type: 4, name: '洗衣机', category: '82', picture: 'xiyiji' },
]

/** An air conditioner counts by its power: the categories in the order of their display. */
export const airConditioners = [
  { id: '95', name: '空调（窗机）' },
  { id: '79', name: '空调5p' },
  { id: '45', name: '空调3p' },
  { id: '44', name: '空调2p' },
  { id: '43', name: '空调1p' },
]

/** The halves of a day in which an appliance is fetched. */
export const appliancePeriods = ['上午(09:00-12:00)', '下午(12:00-19:00)']

/** A period's start and end. */
export function periodTimes(period: string): [start: string, end: string] {
  const [, start = '', end = ''] = /\((.+)-(.+)\)/.exec(period) ?? []
  return [start, end]
}

/** From five minutes before noon on, the first day is tomorrow. */
const isLate = (now: Date) => now.getHours() * 60 + now.getMinutes() >= 11 * 60 + 55

/** The seven days that can be chosen at a moment. */
export function applianceDays(now: Date): string[] {
  const first = Number(isLate(now))
  return Array.from({ length: 7 }, (_, index) => dayText(later(now, first + index)))
}

/** The periods that can be had on one of these days. */
export function openPeriods(date: string, now: Date): string[] {
  return date === dayText(now) ? appliancePeriods.slice(1) : appliancePeriods
}
