/** Some answers carry a number as text. */
type Figure = number | string

const grades = ['普通会员', '白银会员', '黄金会员', '白金会员', '黑金会员', '黑钻会员']

/** The names of a member level: "黄金会员" and "V3". Whatever is no level counts as the highest. */
export function memberGrade(level: Figure): { title: string; short: string } {
  const place = [1, 2, 3, 4, 5].includes(Number(level)) ? Number(level) : 6
  return { title: grades[place - 1], short: `V${place}` }
}

/** The coins ever earned at which the user levels from 2 on begin. */
const userLevels = [100, 300, 600, 1000, 1500, 2100, 2800, 3500, 4400]

/** The user level, "1" to "10", which has nothing to do with the member level. */
export function userLevel(credittop?: Figure): string {
  return String(1 + userLevels.filter((start) => Number(credittop) >= start).length)
}

/** A balance of coins, short enough for a narrow place: 12345 is "1.23万". */
export function coinText(credit: Figure): string {
  const coins = Number(credit)
  if (coins > 9999) return `${Math.floor(coins / 100) / 100}万`
  return coins >= 0 ? String(coins) : ''
}

/** A sum or a weight without the tail that adding up may leave: 0.30000000000000004 is 0.3. */
export function plainFigure(figure: Figure): Figure {
  return typeof figure === 'number' ? Number(figure.toFixed(2)) : figure
}

/** A count for a small badge. */
export function cappedCount(count: Figure): string {
  return Number(count) > 99 ? '99+' : String(count)
}

/** The whole days since a moment in seconds since 1970. */
export function daysSince(moment: Figure, now: number): number {
  return Math.floor((now - Number(moment) * 1000) / 86_400_000)
}
