import { compareNames, findName } from './names'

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

/** Puts the likeliest reading of a text first. */
export function rank(found: Candidate[], text: string): Candidate[] {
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
