/*
 * Binds a mobile number to the account after an SMS code has proved it, then moves on to the
 * user's own tab. The SMS helper owns number, code and countdown, and a stored newcomer flag goes
 * along with the change.
 */
import { isCode } from '@rules/codes'
import { changeMobile } from '@/common/account/account'
import { my } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useSmsCode } from '@/common/account/useSmsCode'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { getStorage, setStorage } from '@/platform/storage'

export function useBindMobile() {
  const { isShown } = usePage()
  const { isBusy, once } = useBusy()
  const { mobile, code, digits, buttonText, sendCode, changeProved } = useSmsCode()

  /** Binds the number, which its code proves. */
  async function vcode(): Promise<void> {
    if (!digits.value || !code.value) return
    const is_new = getStorage<number>('is_new')
    // Without a stored flag the spread adds nothing, so the request carries no is_new at all.
    const values = { invite_code: '', ...(is_new && { is_new }) }
    const reply = await changeProved((proved) =>
      changeMobile(proved, { values, refusal: { cancel: '取消' } }),
    )
    if (!reply?.ok) return
    showToast(reply.message ?? '')
    // whoever has been invited already may enter no code any more
    if (isCode(reply.data?.invite_code_status, 1)) setStorage('is_new', '')
    // Asked after the wait: a user who has left the page meanwhile isn't moved.
    if (isShown.value) my()
  }

  return { mobile, code, buttonText, isBusy, card: () => sendCode(), vcode: once(vcode) }
}
