import { type Code, isCode } from '@rules/codes'
import { toCents } from '@rules/mallPrice'
import { settings } from '@/platform/settings'

/** Something in the user's cart. */
export interface CartLine {
  key: string
  /** of the goods */
  itemid: Code
  title: string
  thumb: string
  /** "3": the goods come in variants, whose picture and prices count */
  mode: Code
  stock_thumb?: string
  /** how many */
  a: Code
  /** up to three options, and what was chosen of each */
  n1?: string
  n2?: string
  n3?: string
  m1?: string
  m2?: string
  m3?: string
  /** 1: bought in coins alone */
  paytype: Code
  /** the price of one in yuan and in coins, also of the variant */
  integral: Code
  stock_price?: Code
  price: Code
  stock_credit?: Code
  /** the merchant */
  username: string
  company: string
}

export const pictureOf = ({ mode, stock_thumb, thumb }: CartLine) =>
  (isCode(mode, 3) && stock_thumb) || thumb

/** What all pieces of a line cost, in cents. */
export function moneyOf({ mode, stock_price, integral, a }: CartLine): number {
  return toCents(isCode(mode, 3) ? stock_price : integral) * Number(a)
}

/** The same in coins, for goods that are bought with these. */
export function coinsOf({ mode, stock_credit, price, a }: CartLine): number {
  return Number(isCode(mode, 3) ? stock_credit : price) * Number(a) || 0
}

/** The chosen options in words, such as "尺码:M". */
export function optionsOf({ n1, n2, n3, m1, m2, m3 }: CartLine): string {
  const pairs = [
    [n1, m1],
    [n2, m2],
    [n3, m3],
  ]
  return pairs
    .filter(([name]) => name)
    .map((pair) => pair.join(':'))
    .join(' ')
}

/** Some merchants go by another name. */
export function merchantName({ company }: CartLine): string {
  return settings.partnerShops.split(',').includes(company) ? '青鹭鸟合作商家' : company
}
