import type { Address } from '@rules/address'
import { isCode, type UnreadList } from '@rules/codes'
import type { PickupMode } from '@rules/pickup'
import type { RegionalPrices } from '@rules/rewards'
import type { Values } from '@rules/signature'
import { askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'

/** The region in the form of an address. */
export interface FormRegion {
  province: string
  city: string
  district: string
  /** the district's postcode, where the region was chosen here */
  code?: string
}

/**
 * What a tap says that had to ask for address and region again: it sends nothing, since what has come
 * is still to be read.
 */
export const foundLate = '刚查到上门信息，请核对后再提交'
export const notFound = '没有查到上门信息，请稍后再试'

/** How couriers serve the region of an address. */
export interface Region {
  /** 1: they come in windows of two hours, 0: in half a day */
  status: number | string
  /** 1: those in `express` come */
  express_status: number | string
  express?: UnreadList<string>
  welfare?: RegionalPrices
}

/**
 * The region check; `more` says what is collected, and for whom. Nothing comes back where no answer
 * did. Where the service refuses to tell, what it has told `before` of the same place holds; without
 * that, there are neither windows nor prices.
 */
export async function kts(
  { province, city, district }: Pick<Address, 'province' | 'city' | 'district'>,
  more: Values,
  before?: Region,
): Promise<Region | undefined> {
  const place = { city, province, district }
  const request = { ...place, version: 7, sign_type: 'md5', ...more }
  const options = { refusal: false, loading: '加载中', byData: true } as const
  const { isLost, ok, data } = await askService<Region>('citys/', request, options)
  if (isLost) return undefined
  return (ok ? data : before) ?? { status: 0, express_status: 0 }
}

/** Where a kilogram earns nothing at all, nobody comes to collect it. */
export function isServed({ welfare = {} }: Region): boolean {
  const prices = [welfare.lnb, welfare.price, welfare.heart]
  return !prices.every((price) => isCode(price, 0))
}

/** The courier that a booking asks for, where the region has some. */
export function courierOf({ express_status, express }: Partial<Region> = {}): string {
  return (isCode(express_status, 1) && readList(express)[0]) || ''
}

export function pickupMode(region?: Region): PickupMode {
  return isCode(region?.status, 1) ? 'slots' : 'halfDays'
}
