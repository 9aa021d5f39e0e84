import { type Candidate, emptyCandidate, rank } from './candidate'
import { compareStarts, findAll, findFirst, isInsideWord, isWhole, type NamedRegion } from './names'
import { getTargetAreaListByCode, type Place, regions, shortName } from './regions'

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
    compareStarts(district, city) < 0 &&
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

function setDistrict(candidate: Candidate, text: string, district: NamedRegion): string {
  const { name, code } = district
  Object.assign(candidate, { city: around('city', code).name, area: name, code })
  return after(text, { ...district, end: endOf(district, text) })
}

/** Many districts were counties once, and are still called so: 双流县. */
function endOf(place: NamedRegion, text: string): number {
  return place.end + Number(!isWhole(place) && text[place.end] === '县')
}

/** The text after a region's name, or the whole text where the name stands behind a street. */
function after(text: string, { start, end }: Place): string {
  const isFirst = /^[\s\p{P}省市区县州盟自治辖]*$/u.test(text.slice(0, start))
  return isFirst ? text.slice(end) : text
}

/** The province or city around a region. */
function around(level: 'province' | 'city', code: string) {
  const [region] = getTargetAreaListByCode(level, code)
  const name = region?.name ?? ''
  return { name, short: shortName(name, level) }
}

/** Takes a region's name out of a text, and tells whether it was there. 陈海南 keeps his name. */
function without(text: string, { name, short }: ReturnType<typeof around>): [string, boolean] {
  const pieces = text.split(' ')
  const isIn = (form: string) => form && pieces.some((piece) => piece.startsWith(form))
  const written = [name, short].find(isIn)
  if (!written) return [text, false]
  const others = pieces.map((piece) =>
    piece.startsWith(written) ? piece.slice(written.length) : piece,
  )
  return [others.join(' '), true]
}

/** The whole address stood before a region's name, which belongs to its street: 西湖区北京路… */
function continued(other: Candidate, text: string, before: string, __parse: number): Candidate {
  const details = text.slice(before.lastIndexOf(other.details)).trim()
  return { ...other, details, __parse }
}
