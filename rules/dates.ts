/** A moment's day as year, month and day: "2024-03-05". */
export function dayText(moment: Date): string {
  const parts = [moment.getFullYear(), moment.getMonth() + 1, moment.getDate()]
  return parts.map(twoDigits).join('-')
}

/** Whether a text is a day that exists, such as "2024-02-29". */
export function isDay(text: string): boolean {
  return /^\d{4}-\d\d-\d\d$/.test(text) && dayText(new Date(`${text}T00:00`)) === text
}

/** The day that comes so many days after a moment's. */
export function later(moment: Date, days: number): Date {
  return new Date(moment.getFullYear(), moment.getMonth(), moment.getDate() + days)
}

/** Whether a time can be sent that was chosen in a form: whoever chose it fills in the rest for a while. */
export function isStillOpen(isOpenAt: (moment: Date) => boolean, now: Date): boolean {
  return isOpenAt(now) || isOpenAt(new Date(now.getTime() - 15 * 60_000))
}

/** The last second of a moment's day: whatever can be had until a day can be had on all of it. */
export function endOfDay(moment: number): number {
  return later(new Date(moment), 1).getTime() - 1000
}

/** A moment with its time: "2024-03-05 09:30:00". */
export function timeText(moment: number): string {
  return new Date(moment).toLocaleString('sv-SE')
}

/** The same without its seconds. */
export function minuteText(moment: number): string {
  return timeText(moment).slice(0, 16)
}

/** The moment of a text with a day, or a day and a time, on this phone; 0 when it names none. */
export function readTime(text = ''): number {
  // not every browser reads dashes, nor takes them for its own time
  return Date.parse(text.replaceAll('-', '/')) || 0
}

export function twoDigits(number: number): string {
  return String(number).padStart(2, '0')
}

/** Hours, minutes and seconds of a countdown, each with two digits: "25", "07", "09". */
export function clockDigits(seconds: number): [hours: string, minutes: string, seconds: string] {
  const minutes = Math.floor(seconds / 60)
  return [
    twoDigits(Math.floor(minutes / 60)),
    twoDigits(minutes % 60),
    twoDigits(Math.floor(seconds % 60)),
  ]
}

/** The same with the whole days in front, and less than 24 hours behind them. */
export function dayDigits(
  seconds: number,
): [days: string, ...clock: ReturnType<typeof clockDigits>] {
  return [twoDigits(Math.floor(seconds / 86_400)), ...clockDigits(seconds % 86_400)]
}

/** The seconds until something ends, as people read them: "3天", and below that "53:04:05". */
export function timeLeft(seconds: number): string {
  const days = Math.floor(seconds / 86_400)
  return days >= 3 ? `${days}天` : clockDigits(seconds).join(':')
}
