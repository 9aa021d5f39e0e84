import { type Code, isCode } from '@rules/codes'
import { askPart } from '@/common/askService'
import { open } from '@/common/routes'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'

/** What the service tells of a partner; whoever isn't one gets the first two alone. */
interface Partner {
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

/** How somebody stands as a partner; nothing comes back for whoever isn't one. */
export function partnerState({ is_hhr, hhr_status }: Partner = {}):
  | 'active'
  | 'barred'
  | undefined {
  if (!isCode(is_hhr, 1)) return undefined
  if (isCode(hhr_status, 0)) return 'active'
  return isCode(hhr_status, 1) ? 'barred' : undefined
}

export const tellBarred = () =>
  showToast('因违反合伙人协议，您的账户处于禁用状态。如有疑问请联系客服')

/** Leads partners to their centre and everybody else to the invitation to become one. */
export function openPartnerCentre(partner?: Partner, onInvitation?: () => void): void {
  const state = partnerState(partner)
  if (state === 'barred') return tellBarred()
  if (!state) onInvitation?.()
  void open(state ? '/pages/hhrCenter/hhrCenter' : '/pages/lnzCome/lnzCome')
}

/** The same for a page that has to ask whether its user is a partner. */
export function usePartnerCentre(onInvitation?: () => void): () => void {
  const { answer } = useOwnAnswer(askPartner)
  return () => openPartnerCentre(answer.value, onInvitation)
}

/** Everybody who has joined is a partner; in a list only those with a level are called so. */
export const levelName = (name = '') => (name === '普通合伙人' ? '普通用户' : name)
