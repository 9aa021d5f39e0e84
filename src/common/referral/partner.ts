import type { Code } from '@rules/codes'
import { askPart } from '@/common/askService'
import { user } from '@/common/user'
import { signed } from '@/common/who'

/** What the service tells of a partner; whoever isn't one gets the first two alone. */
export interface Partner {
  /** "1": a partner, whose state is "0" (active) or "1" (barred) */
  is_hhr?: Code
  hhr_status?: Code
  /** in yuan: to be withdrawn, earned in all, withdrawn in all, and waiting for a review */
  commission?: Code
  total_commission?: Code
  commission_total?: Code
  commission_check?: Code
  /** 0 before the first level */
  partner_level?: Code
  partner_name?: string
  /** what sharing has brought so far, in yuan */
  promotion_amount?: Code
  /** the address of the mentor's code */
  qrcode?: string
}

export async function askPartner(): Promise<Partner | undefined> {
  if (!user.value) return undefined
  const request = { ...signed('username', 'auth'), merchant_id: 1 }
  return askPart<Partner>('envcash/partner_info', request, { refusal: 'login' })
}

/** Everybody who has joined is a partner; in a list only those with a level are called so. */
export const levelName = (name = '') => (name === '普通合伙人' ? '普通用户' : name)
