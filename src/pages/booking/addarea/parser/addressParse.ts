import type { Province } from '@rules/address'
import { type Candidate, emptyCandidate } from './candidate'
import { matchRegions } from './matchRegions'
import { normalise } from './normalise'
import { AREA, fillRegions, getTargetAreaListByCode, regions, shortIndexOf } from './regions'

const Reg = {
  /** the number alone, without the country's prefix and the extension that shops add */
  mobile: /(?:[（(]?(?:\+|00)?86[）)]?[- ]?)?(1[3-9]\d{9})(?:[-转]\d{4}(?!\d))?/,
  phone: /\d{3,4}-\d{7,8}|\d{7,12}/,
  zip_code: /\d{6}/,
}

/** The number of an order may hold what looks like a mobile number. */
const lonelyMobile = new RegExp(`(?<!\\d)${Reg.mobile.source}(?!\\d)`)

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
    const found = matchRegions(rest, withAll)
    if (!found.length) return [{ ...emptyCandidate, ...numbers, ...parseName('', rest) }]
    return found.map((candidate) => {
      const { name, details } = parseName(candidate.name, candidate.details)
      return { ...candidate, ...numbers, name, details: handlerDetail(details, candidate) }
    })
  },
}

export { AddressParse, AREA }
export const Utils = { strLen, Reg, getTargetAreaListByCode, shortIndexOf }

/** Takes the numbers out of a text: the mobile number, another telephone, the postal code. */
function takeNumbers(text: string) {
  let rest = text
  const take = (pattern: RegExp, gap: string) => {
    const [whole, number] = pattern.exec(rest) ?? ['']
    if (whole) rest = rest.replace(whole, gap)
    return number ?? whole
  }
  const mobile = take(lonelyMobile, ' ') || take(Reg.mobile, ' ')
  rest = rest.replace(/\d{13,}/g, ' ')
  const phone = take(Reg.phone, ' ')
  const numbers = { mobile, phone, zip_code: take(Reg.zip_code, '') }
  return { numbers, rest: joinName(piecesOf(rest).join(' ')) }
}

/** These may also belong to a street, so that they say nothing only where they stand alone. */
const lonelyLabel = /^(手机|地区|详细|单位|公司|学校|家|小区|城市|收|默认|中国|复制|to|tel|add)$/i

function piecesOf(text: string): string[] {
  const pieces = text.split(' ').map((piece) => piece.replace(/^[-+/（）()“”]+|[-+/（(“”]+$/g, ''))
  return pieces.filter((piece) => piece && !lonelyLabel.test(piece))
}

const surnames =
  '王李张刘陈杨黄赵吴周徐孙马朱胡郭何高林罗郑梁谢宋唐许韩冯邓曹彭曾肖田董袁潘于蒋蔡余杜叶程苏魏吕丁任沈姚卢姜崔钟谭陆汪范廖贾夏韦付邹孟熊秦邱江尹薛闫段雷侯龙史陶黎贺顾毛郝龚邵万钱严覃武戴莫孔向汤'

const doubleSurnames =
  '欧阳|上官|司马|司徒|诸葛|东方|皇甫|尉迟|公孙|慕容|令狐|夏侯|端木|南宫|独孤|长孙|宇文|轩辕'

const likelyName = new RegExp(`^(?:[${surnames}]|${doubleSurnames})\\p{Script=Han}{1,2}$`, 'u')

const spacedName = new RegExp(
  `(?<!\\S)([${surnames}]|${doubleSurnames}) (\\p{Script=Han}{1,2})(?!\\S)`,
  'gu',
)

/** Forms put a blank into short names: 王 芳. In 王 上海 徐汇 a region follows the name. */
function joinName(text: string): string {
  const isRegion = (word: string) =>
    [...regions.province, ...regions.city].some(({ name }) => name.startsWith(word))
  return text.replace(spacedName, (whole, surname: string, given: string) =>
    given.length > 1 && isRegion(given) ? whole : surname + given,
  )
}

/** A name behind the house, without a blank: 文三路100号张三. */
const gluedName = new RegExp(
  `(\\d[号室栋幢座楼层户]?|[）)])([${surnames}]\\p{Script=Han}{1,2})(?= |$)`,
  'u',
)

/** The name stands in front of the region, or is a short piece of what follows it. */
function parseName(before: string, after: string): { name: string; details: string } {
  const front = piecesOf(before)
  const back = piecesOf(after)
  const isAlone = front.length + back.length < 2
  const name = findName(front, isAlone ? [] : back) ?? ''
  if (!name && gluedName.test(`${before} ${after}`)) {
    const [first, second] = [before, after].map((text) => text.replace(gluedName, '$1 $2'))
    return parseName(first, second)
  }
  // a street may also stand in front
  const isStreet = (piece: string) => place.test(piece) || /\d/.test(piece)
  const details = [...front.filter((piece) => isStreet(piece) && !back.includes(piece)), ...back]
  return { name, details: details.filter((piece) => piece !== name).join(' ') }
}

/** The likeliest name of those before and behind the region. */
function findName(front: string[], back: string[]): string | undefined {
  const isPlain = (piece: string) => isWord(piece) && !place.test(piece)
  const isLikely = (piece: string) => likelyName.test(piece) && !surePlace.test(piece)
  const last = back.slice(1).slice(-1)
  return (
    shortest(front.filter(isPlain)) ??
    shortest(back.filter((piece) => isPlain(piece) && isLikely(piece))) ??
    // 张建村 and 王小苑 end as quarters do; behind the region such a name comes last
    front.find(isLikely) ??
    shortest(back.filter(isPlain)) ??
    last.find(isLikely) ??
    front.find(isWord)
  )
}

function shortest(pieces: string[]): string | undefined {
  const names = pieces.filter((piece) => strLen(piece) <= 15)
  return names.toSorted((first, second) => strLen(first) - strLen(second))[0]
}

function isWord(piece: string): boolean {
  return /^\D*\p{L}\D*$/u.test(piece)
}

/** How streets, houses and quarters end. */
const place = /[路街道巷弄号栋幢座楼层室村镇乡区苑园城]$/

/** Those that no name has. */
const surePlace = /[路街道巷弄号栋幢座楼层室镇乡区]$|[家新花][村苑园城]$/

/** A region named twice doesn't begin the street; and no address may hold the dot of 万科·城市花园. */
function handlerDetail(text: string, { province, city, area }: Candidate): string {
  const details = text.replace(/[·•・]/g, '')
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
