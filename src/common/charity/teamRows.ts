import type { Code, Flag } from '@rules/codes'
import { maskName } from '@/common/shorten'

/** A team of the island in a list. */
export interface TeamRow {
  itemid: string
  title: string
  picture: string
  /** 1 clothes, 2 books, 3 both */
  type: Code
  clothesweight: Code
  bookweight: Code
  weight: Code
  clothescount: Code
  bookcount: Code
  /** all helpers */
  count: Code
  /** whether the user has helped it */
  is_top?: Flag
}

type Collected = Pick<
  TeamRow,
  'type' | 'clothesweight' | 'bookweight' | 'weight' | 'clothescount' | 'bookcount'
>

/** The kilograms and helpers that a team shows: those of what it collects. */
export function collectedBy(team: Collected): { weight: Code; helpers: Code } {
  switch (Number(team.type)) {
    case 1:
      return { weight: team.clothesweight, helpers: team.clothescount }
    case 2:
      return { weight: team.bookweight, helpers: team.bookcount }
    case 3:
      return { weight: team.weight, helpers: Number(team.clothescount) + Number(team.bookcount) }
    default:
      return { weight: '', helpers: '' }
  }
}

/** A name of which not everybody may read all. */
export function privacyPassport(name?: string): string {
  return typeof name === 'string' ? maskName(name, 2, '*') : ''
}

/** A colour such as "#ed4956", thin enough for a ground. */
export function hexToRgb(colour: string): string {
  const pairs = colour.replace('#', '').match(/../g) ?? []
  const [red, green, blue] = pairs.map((pair) => Number.parseInt(pair, 16))
  return `rgba(${red}, ${green}, ${blue}, 0.1)`
}
