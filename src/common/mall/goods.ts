import { type Code, isCode, type UnreadList } from '@rules/codes'
import { readList } from '../readAnswer'

/** Goods as the mall lists them. */
export interface Good {
  itemid: Code
  title: string
  thumb: string
  /** "0" or "1": paid in coins, else in yuan; "3": coins take something off the price */
  paytype: Code
  /** "3": the goods come in variants */
  mode: Code
  /** "0": free shipping */
  fee_status: Code
  /** in coins, and after the user's coupon */
  price?: Code
  points_discount_price?: Code
  /** in yuan, and after all that the user can have taken off */
  integral?: Code
  user_after_deduction_rmb?: Code
  user_coupon_deduction?: Code
  /** yuan that the user's coins take off */
  user_credit_deduction?: Code
  /** the same for a guest: the lowest price, and what coins take off */
  most_deduction_rmb?: Code
  credit_rmb_deduction?: Code
}

/** Goods as their own page shows them. */
export interface GoodsRecord extends Good {
  catid: Code
  albums?: UnreadList<string>
  /** the description, as HTML */
  content?: string
  /** "3": on sale */
  status: Code
  /** from the lowest to the highest price of the variants, such as "100-300"; also after a discount */
  scop_integral?: Code
  discount_scop_integral?: Code
  /** pieces left and sold */
  amounts: Code
  hits?: Code
  /** "2": one user may buy so many; the viewer has bought so many */
  islimit?: Code
  limitnum?: Code
  user_limit_num_order_counts?: Code
  /** the postage in yuan */
  fee_start_1?: Code
  /** the viewer's coins; the empty text for a guest */
  credit?: Code
  /** the number of the viewer's favourite */
  is_fav?: Code
  n1?: string
  n2?: string
  n3?: string
  /** the seller */
  username: string
  user_deduction_rmb?: Code
  user_deduction_credit?: Code
  /** the viewer's best coupon, and until when it counts */
  user_coupon_id?: Code
  user_coupon_totime?: string
}

/** One of up to three options; each value names the combinations that it is in, such as "1-0-0". */
interface GoodsOption {
  name: string
  child: UnreadList<{ name: string; key: UnreadList<string> }>
}

/** A combination of options. */
export interface Stock {
  title?: string
  thumb?: string
  amount: Code
  /** 1: it can't be bought */
  status: Code
  /** in yuan, and in coins */
  price: Code
  credit: Code
  skuid: Code
}

export interface GoodsAnswer {
  show: GoodsRecord
  attrs?: UnreadList<GoodsOption>
  stocks?: Record<string, Stock>
  /** the viewer's discount in coins, in tenths */
  points_discount_coupon_info?: { price?: Code; expire_time?: string; not_used_num?: Code }
  points_discount_coupon?: UnreadList<{ price: Code }>
}

/** The combination of the chosen values, told by their places; goods without options have none. */
export function stockKey(options: GoodsOption[], chosen: number[]): string {
  return options.length ? [0, 1, 2].map((place) => Math.max(0, chosen[place] ?? 0)).join('-') : ''
}

/** Whether somebody's coins don't suffice, which nobody can say before they have come. */
export function lacksCoins(credit: Code = '', price: number): boolean {
  return credit !== '' && Number(credit) < price
}

export function canBuy(stock?: Stock): boolean {
  return Boolean(stock && !isCode(stock.status, 1) && Number(stock.amount) > 0)
}

/**
 * The values as the option sheet shows them: off when no combination has them beside the others chosen.
 * An option without a choice rules nothing out.
 */
export function readValues(options: GoodsOption[], chosen: number[]) {
  return options.map(({ name, child }, option) => ({
    name,
    values: readList(child).map((value) => ({
      name: value.name,
      isOff: !readList(value.key).some((key) =>
        key
          .split('-')
          .every(
            (place, other) =>
              other === option || !(chosen[other] >= 0) || Number(place) === chosen[other],
          ),
      ),
    })),
  }))
}

/** The choice in words, such as "颜色:红 尺码:M". */
export function describeChoice(options: GoodsOption[], chosen: number[], none: string): string {
  const pairs = options.map(
    ({ name, child }, option) => `${name}:${readList(child)[chosen[option]]?.name}`,
  )
  return pairs.join(' ') || none
}
