import type { Province } from '@rules/address'
import { type Candidate, emptyCandidate, matchRegions } from './matchRegions'
import { AREA, fillRegions, getTargetAreaListByCode, shortIndexOf } from './regions'

/** What stands in a copied text to say what follows it; longer labels before those they contain. */
const ExcludeKeys = [
  '发件人',
  '收货信息',
  '收货地址',
  '收货人',
  '收件地址',
  '收件人',
  '收货',
  '联系人',
  '联系电话',
  '联系方式',
  '姓名',
  '手机号码',
  '手机号',
  '邮政编码',
  '邮编',
  '电话',
  '所在地区',
  '省市区',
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

/** These may also belong to a street, so that they say nothing only where they stand alone. */
const lonelyLabel = /^(手机|地区|详细|单位|公司|订单编号|中国|复制)$/

/** What people write around an address in a chat. 代收 and the name 丰收 are none of it. */
const chatter =
  /[您你]好|谢谢|麻烦|请?[寄送]到|我?的?地址是|[我家住]+在|[（(]收[）)]|([^代丰])收(?=[\s，,。]|$)/g

/** Emoji, frames, and the invisible marks around a number from the phone's contacts. */
const symbols = /(?!\+)[\p{S}\p{Cf}\ufe0f[\]【】！!]/gu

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

function normalise(text: string): string {
  const plain = text
    .replace(/[０-９＋－]/g, (wide) => String.fromCharCode(wide.charCodeAt(0) - 0xfee0))
    .replace(symbols, ' ')
    .replace(chatter, '$1 ')
  return ExcludeKeys.reduce((rest, key) => rest.replaceAll(key, ' '), plain)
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
  return { numbers, rest: piecesOf(rest).join(' ') }
}

function piecesOf(text: string): string[] {
  return text.split(' ').filter((piece) => piece && !lonelyLabel.test(piece))
}

/** The name stands in front of the region, or is a short piece of what follows it. */
function parseName(before: string, after: string) {
  const front = piecesOf(before)
  const back = piecesOf(after)
  const isAlone = front.length + back.length < 2
  const name = findName(front) ?? findName(isAlone ? [] : back) ?? front.find(isWord) ?? ''
  // a street may also stand in front
  const details = [...front.filter((piece) => place.test(piece)), ...back]
  return { name, details: details.filter((piece) => piece !== name).join(' ') }
}

/** The shortest piece that may be a name. */
function findName(pieces: string[]): string | undefined {
  const names = pieces.filter((piece) => isWord(piece) && !place.test(piece) && strLen(piece) <= 15)
  return names.toSorted((first, second) => strLen(first) - strLen(second))[0]
}

function isWord(piece: string): boolean {
  return /^\D*\p{L}\D*$/u.test(piece)
}

/** How streets, houses and quarters end. */
const place = /[路街道巷弄号栋幢座楼层室村镇乡区苑园城]$/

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
