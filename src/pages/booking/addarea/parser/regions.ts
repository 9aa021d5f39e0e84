import type { Province } from '@rules/address'
import { suffixes } from './suffixes'

export type Level = 'province' | 'city' | 'area'

export interface Region {
  code: string
  name: string
}

/** names by code */
type Names = Record<string, string>

/** The country's regions, as the last parsed text was given them. */
export const AREA = {
  province_list: {} as Names,
  city_list: {} as Names,
  /** the districts */
  area_list: {} as Names,
}

/** The same in the order of their codes: lists are much quicker to go through. */
export const regions: Record<Level, Region[]> = { province: [], city: [], area: [] }

export function fillRegions(provinces: Province[]): void {
  const cities = provinces.flatMap(({ sub }) => sub)
  const levels = { province: provinces, city: cities, area: cities.flatMap(({ sub }) => sub) }
  for (const level of ['province', 'city', 'area'] as const) {
    const list = levels[level].toSorted((one, other) => Number(one.code) - Number(other.code))
    regions[level] = list
    AREA[`${level}_list`] = Object.fromEntries(list.map(({ code, name }) => [code, name]))
  }
}

/** How many digits of a code tell the regions of a level apart. */
const digits = { province: 2, city: 4, area: 6 }

/** The regions of a level inside the region with this code, or the one around it. */
export function getTargetAreaListByCode(level: Level, code: string): Region[] {
  const start = code.replace(/(00){1,2}$/, '').slice(0, digits[level])
  return regions[level].filter((region) => region.code.startsWith(start))
}

export interface Place {
  start: number
  end: number
}

/** Where a short name stands in a text, with as much of the full name as the text has of it. */
export function shortIndexOf(text: string, short: string, name: string): Place | undefined {
  let start = text.indexOf(short)
  if (start < 0) return undefined
  let { length } = short
  for (let longer = length; longer <= name.length; longer++) {
    const next = text.indexOf(name.slice(0, longer))
    if (next < 0) break
    start = next
    length = longer
  }
  return { start, end: start + length }
}

const irregular: Names = { 雨花台区: '雨花', 神农架林区: '神农架', 高新区: '高新区' }

/** The short form of a name, such as 浙江 or 西湖: at least its first two characters. */
export function shortName(name: string, level: Level): string {
  const shorten = (short: string, ending: string) =>
    short.indexOf(ending) < 2 ? short : short.replace(ending, '')
  return irregular[name] ?? suffixes[level].reduce(shorten, name)
}
