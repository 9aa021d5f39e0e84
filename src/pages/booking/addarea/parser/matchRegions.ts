import { isCountyGroup } from '@rules/address'
import {
  getTargetAreaListByCode,
  type Place,
  type Region,
  regions,
  shortIndexOf,
  shortName,
} from './regions'

/** One reading of an address text. */
export interface Candidate {
  province: string
  city: string
  /** the district */
  area: string
  /** of the smallest region found */
  code: string
  /** street and door number, and whatever else was not recognised */
  details: string
  name: string
  mobile: string
  phone: string
  zip_code: string
  /** the strategy that found it */
  __type: '' | 'parseByProvince' | 'parseByCity' | 'parseByArea'
  /** false or 0: a guess; after ranking the score */
  __parse: boolean | number
}

export const emptyCandidate: Candidate = {
  province: '',
  city: '',
  area: '',
  code: '',
  details: '',
  name: '',
  mobile: '',
  phone: '',
  zip_code: '',
  __type: '',
  __parse: false,
}

/** All readings of a text, best first. Each strategy runs only where those before it guess. */
export function matchRegions(text: string, withAll = false): Candidate[] {
  let found: Candidate[] = []
  for (const strategy of [parseByProvince, parseByCity, parseByArea]) {
    if (withAll || !found[0]?.__parse) found = [...strategy(text), ...found]
  }
  return found.length > 1 ? rank(found, text) : found
}

/** From the province down: 浙江省杭州市西湖区… */
function parseByProvince(text: string): Candidate[] {
  const found: Candidate[] = []
  for (const place of findAll(text, regions.province)) {
    const { code, name: province } = place
    const before = text.slice(0, place.start)
    const next = text.slice(place.end)
    const candidate: Candidate = {
      ...emptyCandidate,
      __type: 'parseByProvince',
      province,
      code,
      name: without(before, { name: province, short: shortName(province, 'province') })[0],
    }
    // 吉林市 begins as 吉林省 does
    const isCity = next.startsWith('市') && !next.includes(province)
    const rest = isCity ? text.slice(place.start) : next
    const details = findCity(candidate, rest)
    found.unshift({ ...candidate, details: details.trim(), __parse: Boolean(candidate.city) })
    if (!candidate.city) continue

    const hasOther = regions.province.some(({ name }) =>
      before.includes(shortName(name, 'province')),
    )
    const other = place.start > 4 && hasOther && parseByProvince(before)[0]
    if (other && other.__parse) found[0] = continued(other, text, before, 3)
    break
  }
  return found
}

/** From the city down: 杭州市西湖区… */
function parseByCity(text: string): Candidate[] {
  const found: Candidate[] = []
  for (const place of findAll(text, regions.city)) {
    const { code, name: city } = place
    const province = around('province', code)
    const [name, hasProvince] = without(text.slice(0, place.start), province)
    const candidate: Candidate = {
      ...emptyCandidate,
      __type: 'parseByCity',
      province: province.name,
      city,
      code,
      name,
    }
    const details = findDistrict(candidate, text.slice(place.end)).trim()
    const isSure = hasProvince || Boolean(candidate.area)
    if (!isSure && isInsideWord(text, place)) continue
    found.unshift({ ...candidate, details, __parse: isSure })
    if (isSure) break
  }
  return found
}

/** From the district up: 西湖区… */
function parseByArea(text: string): Candidate[] {
  const found: Candidate[] = []
  for (const place of findAll(text, regions.area)) {
    const { code, name: area } = place
    if (place.end - place.start < shortName(area, 'area').length) continue
    const before = text.slice(0, place.start)
    const province = around('province', code)
    const city = around('city', code)
    const [others, hasProvince] = without(before, province)
    const [name, hasCity] = without(others, city)
    const other = hasProvince && !hasCity && parseByArea(before)[0]
    if (other && other.__parse) {
      found.unshift(continued(other, text, before, 2))
      break
    }
    const isSure = hasProvince || hasCity
    if (!isSure && isInsideWord(text, place)) continue
    found.unshift({
      ...emptyCandidate,
      __type: 'parseByArea',
      province: province.name,
      city: city.name,
      area,
      code,
      name,
      details: text.slice(endOf(place, text)).trim(),
      __parse: isSure,
    })
    if (isSure) break
  }
  return found
}

/** Sets the city and district of a candidate that has a province; gives the text after them. */
function findCity(candidate: Candidate, text: string): string {
  const city = findFirst(text, getTargetAreaListByCode('city', candidate.code))
  const district = findFirst(text, getTargetAreaListByCode('area', candidate.code))
  // 承德县 begins as 承德市 does
  const isCounty =
    city &&
    district &&
    isClearer(district, city) &&
    isWhole(district) &&
    !district.name.startsWith(city.name)
  if (city && !isCounty) {
    Object.assign(candidate, { city: city.name, code: city.code })
    return findDistrict(candidate, after(text, city))
  }
  return district && district.start < 6 ? setDistrict(candidate, text, district) : text
}

/** Sets the district of a candidate that has a city; gives the text after it. */
function findDistrict(candidate: Candidate, text: string): string {
  const district = findFirst(text, getTargetAreaListByCode('area', candidate.code))
  return district ? setDistrict(candidate, text, district) : text
}

function setDistrict(candidate: Candidate, text: string, district: Region & Place): string {
  const { name, code } = district
  Object.assign(candidate, { city: around('city', code).name, area: name, code })
  return after(text, { ...district, end: endOf(district, text) })
}

/** Many districts were counties once, and are still called so: 双流县. */
function endOf(place: Region & Place, text: string): number {
  return place.end + Number(!isWhole(place) && text[place.end] === '县')
}

/** The text after a region's name, or the whole text where the name stands behind a street. */
function after(text: string, { start, end }: Place): string {
  const isFirst = /^[\s\p{P}省市区县州盟自治辖]*$/u.test(text.slice(0, start))
  return isFirst ? text.slice(end) : text
}

/** The region that a text names first; of two at one place the one with more of its name there. */
function findFirst(text: string, list: Region[]): (Region & Place) | undefined {
  let first: (Region & Place) | undefined
  for (const region of list) {
    const place = findName(text, region.name)
    if (!place) continue
    if (!first || isClearer(place, first)) first = { ...region, ...place }
  }
  return first
}

/** The regions that a text names: those with their whole name first, then as they stand there. */
function findAll(text: string, list: Region[]): (Region & Place)[] {
  const found = list.flatMap((region) => {
    const place = findName(text, region.name)
    return place ? [{ ...region, ...place }] : []
  })
  return found.toSorted(compareNames)
}

function compareNames(one: Region & Place, other: Region & Place): number {
  return Number(isWhole(other)) - Number(isWhole(one)) || one.start - other.start
}

/** Whether a name stands before another one, or at its place with more characters. */
function isClearer(one: Place, other: Place): boolean {
  return one.start < other.start || (one.start === other.start && one.end > other.end)
}

/** A name counts from its first two characters on. */
function findName(text: string, name: string): Place | undefined {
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
function isInsideWord(text: string, place: Region & Place): boolean {
  return !isWhole(place) && /\S/.test(text.charAt(place.start - 1))
}

function isWhole({ name, start, end }: Region & Place): boolean {
  return end - start === name.length
}

/** What makes a street of a region's name: 北京西路, 长宁路, 西湖大道; but not 台州路桥区. */
const street = /^[东南西北中]?(路(?![桥南北]区)|街|巷|弄|大道|大街)/

/** The province or city around a region. */
function around(level: 'province' | 'city', code: string) {
  const [region] = getTargetAreaListByCode(level, code)
  const name = region?.name ?? ''
  return { name, short: shortName(name, level) }
}

/** Takes a region's name out of a text, and tells whether it was there. 陈海南 keeps his name. */
function without(text: string, { name, short }: ReturnType<typeof around>): [string, boolean] {
  const pieces = text.split(' ')
  const written = [name, short].find(
    (form) => form && pieces.some((piece) => piece.startsWith(form)),
  )
  if (!written) return [text, false]
  return [pieces.map((piece) => piece.replace(new RegExp(`^${written}`), '')).join(' '), true]
}

/** The whole address stood before a region's name, which belongs to its street: 西湖区北京路… */
function continued(other: Candidate, text: string, before: string, __parse: number): Candidate {
  const details = text.slice(before.lastIndexOf(other.details)).trim()
  return { ...other, details, __parse }
}

function rank(found: Candidate[], text: string): Candidate[] {
  const scored = found.map((candidate) => ({ ...candidate, __parse: score(candidate, text) }))
  return scored.toSorted(
    (first, second) =>
      second.__parse - first.__parse ||
      (first.__parse ? 0 : compareGuesses(first, second, text)) ||
      Number(second.__type === 'parseByProvince') - Number(first.__type === 'parseByProvince') ||
      first.name.length - second.name.length,
  )
}

/** What a text names in full is likelier, then what it names first, then the larger region. */
function compareGuesses(first: Candidate, second: Candidate, text: string): number {
  const named = ({ code, city, area }: Candidate) => {
    const name = area || city
    return { code, name, ...(findName(text, name) ?? { start: text.length, end: text.length }) }
  }
  const [one, other] = [named(first), named(second)]
  return compareNames(one, other) || other.end - one.end || first.area.length - second.area.length
}

/** The more of a reading's regions the text names in full, the better. */
function score({ province, city, area, __parse }: Candidate, text: string): number {
  let sum = Number(__parse)
  if (!sum || !province || !text.includes(province)) return sum
  sum += 1
  let rest = text.replace(province, '')
  if (!city) return sum
  const hasArea = () => Boolean(area) && rest.includes(area)
  if (rest.includes(city)) {
    if (city !== '县' || rest.startsWith(city)) rest = rest.replace(city, '')
    sum += 1 + Number(hasArea())
  } else if (text.includes(city)) {
    sum += 0.5 + Number(hasArea())
  }
  if (hasArea()) return sum + 1
  return area && rest.includes(area.slice(0, 2)) ? sum + 0.5 : sum
}
