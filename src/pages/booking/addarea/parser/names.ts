import { isCountyGroup } from '@rules/address'
import { type Place, type Region, shortIndexOf } from './regions'

/** A region, and where a text names it. */
export type NamedRegion = Region & Place

/** The regions that a text names: those with their whole name first, then as they stand there. */
export function findAll(text: string, list: Region[]): NamedRegion[] {
  return findNames(text, list).toSorted(compareNames)
}

export function compareNames(one: NamedRegion, other: NamedRegion): number {
  return Number(isWhole(other)) - Number(isWhole(one)) || one.start - other.start
}

/** The region that a text names first; of two at one place the one with more of its name there. */
export function findFirst(text: string, list: Region[]): NamedRegion | undefined {
  return findNames(text, list).toSorted(compareStarts)[0]
}

export function compareStarts(one: Place, other: Place): number {
  return one.start - other.start || other.end - one.end
}

function findNames(text: string, list: Region[]): NamedRegion[] {
  return list.flatMap((region) => {
    const place = findName(text, region.name)
    return place ? [{ ...region, ...place }] : []
  })
}

/** A name counts from its first two characters on. */
export function findName(text: string, name: string): Place | undefined {
  if (!name || isCountyGroup(name)) return undefined
  const place = shortIndexOf(text, name.slice(0, 2), name)
  const isStreet =
    place && place.end - place.start < name.length && street.test(text.slice(place.end))
  if (!place || isStreet) return undefined
  // 青岛市北区 means 青岛市市北区
  const isShared = /^市[南北中]区/.test(text.slice(place.end - 1))
  return isShared ? { ...place, end: place.end - 1 } : place
}

/** A shortened name inside another word is chance: 陈海东 doesn't live in 海东市. */
export function isInsideWord(text: string, place: NamedRegion): boolean {
  return !isWhole(place) && /\S/.test(text.charAt(place.start - 1))
}

export function isWhole({ name, start, end }: NamedRegion): boolean {
  return end - start === name.length
}

/** What makes a street of a region's name: 北京西路, 长宁路, 西湖大道; but not 台州路桥区. */
const street = /^[东南西北中]?(路(?![桥南北]区)|街|巷|弄|大道|大街)/
