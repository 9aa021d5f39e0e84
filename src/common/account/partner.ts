import { isCode, isOn } from '@rules/codes'
import { showToast } from '@/platform/dialogs'
import { open } from '../routes'

/** Leads partners to their centre and everybody else to the invitation to become one. */
export function openPartnerCentre(
  { is_hhr, hhr_status }: { is_hhr?: string | number; hhr_status?: string | number } = {},
  onInvitation?: () => void,
): void {
  const isPartner = isOn(is_hhr)
  if (isPartner && isCode(hhr_status, 0)) return void open('/pages/hhrCenter/hhrCenter')
  if (isPartner && isCode(hhr_status, 1)) {
    return showToast('因违反合伙人协议，您的账户处于禁用状态。如有疑问请联系客服')
  }
  onInvitation?.()
  void open('/pages/lnzCome/lnzCome')
}
