import { dayText } from '@rules/dates'

/** The refusal of a value that holds a forbidden character. */
export const forbiddenText = '内容含有不可提交的特殊字符（＜、"、\'、0x），请检查并修改后再次提交。'

/** Whether a value holds a character that the service doesn't take. */
export function valle(value: unknown): boolean {
  return /0x|[<"']/.test(String(value))
}

/** Whether any value of a flat map holds one. */
export function specialCheck(values: object): boolean {
  return Object.values(values).some(valle)
}

const allowedCharacters =
  /^[\u4e00-\u9fa5A-Za-z0-9\-*#,:/";'~$`^_{}\\´，。：、“”；‘’～（）《》〈〉〔〕［］【】—｛｝｜「」∶＇＂／＊＼＃＿－]+$/

/**
 * Whether a text is empty or holds anything beyond Chinese, letters, digits and common
 * punctuation, such as an emoji. Blanks and brackets don't count.
 */
export function containsEmoji(value: unknown): boolean {
  const text = typeof value === 'string' ? value.replace(/[\s()[\]]/g, '') : String(value)
  return !allowedCharacters.test(text)
}

/** A date, today when none is given, as year, month and day: "2024-03-05". */
export function dateParem(date?: string | number | Date, separator = '-'): string {
  const day = date === undefined ? new Date() : new Date(localTime(date))
  return dayText(day).replaceAll('-', separator)
}

/** A day without a time is read as UTC when it has two-digit parts: slashes make it local. */
function localTime(date: string | number | Date): string | number | Date {
  return typeof date === 'string' && /^\d+-\d+-\d+$/.test(date) ? date.replaceAll('-', '/') : date
}

/** Reads "a=1&b=2" into a map; nothing is decoded. */
export function toJson(text: string): Record<string, string | undefined> {
  const pairs = text.split('&').map((pair) => {
    const [, name, value] = /^([^=]*)(?:=(.*))?$/s.exec(pair)!
    return [name, value]
  })
  return Object.fromEntries(pairs)
}

/** A copy of a list or object that shares nothing with it. */
export function deepClone<Value>(value: Value): Value {
  if (typeof value !== 'object' || !value) return value
  if (Array.isArray(value)) return value.map(deepClone) as Value
  return Object.fromEntries(
    Object.entries(value).map(([name, member]) => [name, deepClone(member)]),
  ) as Value
}

/** Of a burst of calls only the first one runs, after the wait. */
export function throttle<Arguments extends unknown[]>(
  run: (...values: Arguments) => void,
  wait = 500,
): (...values: Arguments) => void {
  let isWaiting = false
  return function (this: unknown, ...values) {
    if (isWaiting) return
    isWaiting = true
    setTimeout(() => {
      isWaiting = false
      run.apply(this, values)
    }, wait)
  }
}

export function isString(value: unknown): value is string {
  return typeof value === 'string' || value instanceof String
}
