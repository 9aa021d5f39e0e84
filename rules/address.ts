import { isCode } from './codes'

/** An address of the user's address book. */
export interface Address {
  itemid: string
  /** the account that it belongs to */
  username: string
  /** whom the courier asks for */
  truename: string
  mobile: string
  province: string
  city: string
  district: string
  /** street and door number */
  address: string
  /** 1: the user's default address; of several the last one counts */
  status: number
  /** other than 0: a prize is on its way to it */
  high_use?: number
}

/** Whom a courier meets, and where. */
export type Contact = Pick<
  Address,
  'truename' | 'mobile' | 'province' | 'city' | 'district' | 'address'
>

export function defaultAddress(addresses: Address[]): Address | undefined {
  return addresses.findLast(({ status }) => isCode(status, 1))
}

/** An address in one piece, as people write it: a city that is its own province is named once. */
export function writeAddress({ province, city = '', district, address }: Partial<Contact>): string {
  const isNamed = city !== province && !isCountyGroup(city)
  return [province, isNamed ? city : '', district, address].join('')
}

/** Whether what stands for a city only holds the counties without one, such as 省直辖县. */
export function isCountyGroup(city: string): boolean {
  return city === '县' || city.includes('直辖')
}

export function isMobile(text: string): boolean {
  return /^1[3456789]\d{9}$/.test(text)
}

/**
 * The eleven digits of a mobile number, which contacts and autofill also write with blanks, the
 * country's code or marks that nobody sees. Anything else stays as it is.
 */
export function readMobile(text: string): string {
  const [, number] = /^(?:(?:00)?86)?(1\d{10})$/.exec(text.replaceAll(/\D/g, '')) ?? []
  return number ?? text
}

/** A region has its administrative code; it begins as the code of the region around it. */
interface District {
  code: string
  name: string
}

export interface City extends District {
  sub: District[]
}

export interface Province extends District {
  sub: City[]
}
