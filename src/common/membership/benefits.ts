import { type Code, isCode } from '@rules/codes'
import { askList, askService, type Options } from '@/common/askService'
import { useClaim } from '@/common/useClaim'
import { signed } from '@/common/who'
import type { MemberGift } from './useGiftClaim'

/** What members can use or claim. */
export interface Benefit {
  /** "0": it is listed */
  status: Code
  type: string
  itemid: Code
  name: string
  /** what it is, and its rules as HTML */
  content: string
  rule: string
  thumb: string
  dark_thumb: string
  /** "1": the user has it */
  is_has: Code
  /** "0": the level is too low, "1": to be claimed, "2": claimed, any other: too late */
  interest_status: Code
  /** the number of its coupon */
  did?: string
  vip?: Code
  mall_order_id?: Code
  mall_info?: MemberGift
}

export const askBenefits = () =>
  askList<Benefit>('membervip/interestlist', { ...signed('username'), merchant_id: '1' })

interface BenefitClaim {
  type: string
  interest_id: Code
  /** where a gift goes */
  to?: { truename: string; mobile: string; address: string }
}

/** Claims a benefit of the user's level, once. */
export function useBenefitClaim(refusal?: Options['refusal'], hasAddress?: boolean) {
  return useClaim<BenefitClaim>({
    name: 'benefit',
    hasAddress,
    subject: ({ type }) => `benefit ${type}`,
    send({ to = { truename: '', mobile: '', address: '' }, ...benefit }) {
      const request = { ...signed('username'), merchant_id: '1', ...benefit, ...to }
      return askService('membervip/getinterest', request, { refusal })
    },
    async isDone({ type }) {
      const found = (await askBenefits())?.find((one) => one.type === type)
      return found && isCode(found.interest_status, 2)
    },
  })
}
