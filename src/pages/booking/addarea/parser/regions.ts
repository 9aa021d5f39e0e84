import type { Province } from '@rules/address'
import { suffixes } from './suffixes'

export type Level = 'province' | 'city' | 'area'

/** names by code */
type Names = Record<string, string>

/** The country's regions, as the last parsed text was given them. */
export const AREA = {
  province_list: {} as Names,
  city_list: {} as Names,
  /** the districts */
  area_list: {} as Names,
}

/** Short forms of the names, such as 浙江 and 西湖. */
export const shortNames: Record<Level, Names> = { province: {}, city: {}, area: {} }

export function fillRegions(provinces: Province[]): void {
  const cities = provinces.flatMap(({ sub }) => sub)
  AREA.province_list = namesOf(provinces)
  AREA.city_list = namesOf(cities)
  AREA.area_list = namesOf(cities.flatMap(({ sub }) => sub))
  for (const level of ['province', 'city', 'area'] as const) {
    const entries = Object.entries(AREA[`${level}_list`])
    shortNames[level] = Object.fromEntries(
      entries.map(([code, name]) => [code, shorten(name, suffixes[level])]),
    )
  }
}

/** How many digits of a code tell the regions of a level apart. */
const digits = { province: 2, city: 4, area: 6 }

/** The regions of a level inside the region with this code, or the one around it. */
export function getTargetAreaListByCode(level: Level, code: string) {
  const start = code.replace(/(00){1,2}$/, '').slice(0, digits[level])
  return Object.entries(AREA[`${level}_list`])
    .filter(([other]) => other.startsWith(start))
    .map(([other, name]) => ({ code: other, name }))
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

function namesOf(regions: { code: string; name: string }[]): Names {
  return Object.fromEntries(regions.map(({ code, name }) => [code, name]))
}

const irregular: Names = { 雨花台区: '雨花', 神农架林区: '神农架', 高新区: '高新区' }

/** Takes the endings off, but leaves the first two characters. */
function shorten(name: string, endings: string[]): string {
  return (
    irregular[name] ??
    endings.reduce(
      (short, ending) => (short.indexOf(ending) < 2 ? short : short.replace(ending, '')),
      name,
    )
  )
}
