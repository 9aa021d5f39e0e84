import type { Code } from '@rules/codes'
import { askList } from '../askService'
import { signed } from '../who'

/** A good that members of some level may have. */
export interface MemberGood {
  itemid: Code
  title: string
  thumb: string
  /** the lowest level that may have it, and 1 where the user's own does */
  vip: Code
  status: Code
  /** in coins, and the same after the member's discount or the empty text */
  price: Code
  points_discount_price?: Code
  /** "0": free shipping */
  fee_status: Code
  hits: Code
}

export function askMemberGoods(): Promise<MemberGood[] | undefined> {
  return askList('membervip/vipmalllist', { ...signed('app', 'username'), merchant_id: '1' })
}
