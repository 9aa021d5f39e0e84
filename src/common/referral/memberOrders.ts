import type { Code, UnreadList } from '@rules/codes'

/** A pickup of a partner's member. */
export interface MemberOrder {
  id: string
  /** 104: signed for */
  status: Code
  status_text: string
  weight: Code
  /** when it was booked, accepted and signed for */
  created: string
  updated: string
  signed: string
  exdate: string
  brandtime: string
  brandendtime: string
  /** what a kilogram pays in its region */
  hhr_price: Code
}

/** A member with all their pickups; the list of these hands it on to the page of one. */
export interface MemberOrders {
  avatar: string
  passport: string
  partner_name: string
  list?: UnreadList<MemberOrder>
}
