import type { Province } from '@rules/address'
import { type Candidate, emptyCandidate, matchRegions } from './matchRegions'
import { AREA, fillRegions, getTargetAreaListByCode, shortIndexOf } from './regions'

/** What stands in a copied text to say what follows it; longer labels before those they contain. */
const ExcludeKeys = [
  '发件人',
  '收货地址',
  '收货人',
  '收件人',
  '收货',
  '手机号码',
  '邮编',
  '电话',
  '所在地区',
  '详细地址',
  '地址',
  '：',
  ':',
  '；',
  ';',
  '，',
  ',',
  '。',
  '、',
]

/** These may belong to a street or a name, so that only a colon makes labels of them. */
const labelWithColon = /(姓名|联系人|联系电话|联系方式|手机号?|省市区)\s*[:：]/g

const Reg = {
  /** the number alone, without the country's prefix */
  mobile: /(?:\+86[- ]?|86-?)?(1[3-9]\d{9})/,
  phone: /\d{3,4}-\d{7,8}|\d{7,12}/,
  zip_code: /\d{6}/,
}

/** Reads name, numbers, region and street out of an address that was copied elsewhere. */
const AddressParse = {
  /** Reads a text with the service's region tree. */
  getCitydata(text: string, provinces: Province[]): Candidate[] {
    fillRegions(provinces)
    return AddressParse.parse(text)
  },

  /** The readings of a text, best first. */
  parse(text: string, withAll = false): Candidate[] {
    if (!text) return []
    const { numbers, rest } = takeNumbers(normalise(text))
    const guess = lightest(rest.split(' '))
    const found = matchRegions(rest, withAll)
    if (!found.length) return [{ ...emptyCandidate, ...numbers, ...parseName('', rest) }]
    return found.map((candidate) => {
      const { name, details } = parseName(candidate.name.trim(), candidate.details, guess)
      return { ...candidate, ...numbers, name, details: handlerDetail(details, candidate) }
    })
  },
}

export { AddressParse, AREA }
export const Utils = { strLen, Reg, getTargetAreaListByCode, shortIndexOf }

function normalise(text: string): string {
  return ExcludeKeys.reduce(
    (rest, key) => rest.replaceAll(key, ' '),
    text.replace(labelWithColon, ' '),
  )
    .replace(/\s+/g, ' ')
    .replace(/(\d{3})-(\d{4})-(\d{4})/g, '$1$2$3')
    .replace(/(\d{3}) (\d{4}) (\d{4})/g, '$1$2$3')
}

/** Takes the numbers out of a text: the mobile number, another telephone, the postal code. */
function takeNumbers(text: string) {
  let rest = text
  const take = (pattern: RegExp, gap: string) => {
    const [whole, number] = pattern.exec(rest) ?? ['']
    if (whole) rest = rest.replace(whole, gap)
    return number ?? whole
  }
  const mobile = take(Reg.mobile, ' ')
  const phone = take(Reg.phone, ' ')
  const numbers = { mobile, phone, zip_code: take(Reg.zip_code, '') }
  return { numbers, rest: rest.replace(/ +/g, ' ') }
}

/** Without a likely name in front of the region, a short piece of the details is the name. */
function parseName(name: string, details: string, guess?: string) {
  const pieces = details.split(' ')
  const isLikely = name && strLen(name) <= 15
  const choice = pieces.find((piece) => piece === guess) ?? lightest(pieces)
  if (isLikely || !choice || pieces.length < 2) return { name, details }
  pieces.splice(pieces.indexOf(choice), 1)
  return { name: choice, details: pieces.join(' ').trim() }
}

/** The shortest of several pieces, except those with digits: they are doors and floors. */
function lightest(pieces: string[]): string | undefined {
  if (pieces.length < 2) return undefined
  const names = pieces.filter((piece) => piece && !/\d/.test(piece))
  return names.toSorted((first, second) => strLen(first) - strLen(second))[0]
}

/** A region named twice doesn't begin the street. */
function handlerDetail(details: string, { province, city, area }: Candidate): string {
  if (details.length <= 5) return details
  return [province, city, area].reduce(
    (rest, region) => (rest.startsWith(region) ? rest.slice(region.length) : rest),
    details,
  )
}

/** The width of a text: Chinese characters count twice. */
function strLen(text: string): number {
  return text.length + (text.match(/[^\0-\xff]/g)?.length ?? 0)
}
