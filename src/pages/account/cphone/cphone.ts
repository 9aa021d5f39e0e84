/*
 * Replaces the account's mobile number by one that an SMS code has proved, and shows the current
 * number meanwhile. After a success the shown number is loaded anew, the message waits for the
 * user, and then the page goes back.
 */
import { computed } from 'vue'
import { changeMobile } from '@/common/account/account'
import { useOwnMobile } from '@/common/account/useOwnMobile'
import { useBusy } from '@/common/useBusy'
import { useSmsCode } from '@/common/account/useSmsCode'
import { showToast, tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'

export function useCphone() {
  const { isShown } = usePage()

  // Until isTold is set, an empty number shows as empty text, not as the claim that there is none.
  const { ownMobile, isTold, load } = useOwnMobile()
  /** the account's number, or that there is none */
  const nowmobile = computed(
    () => ownMobile.value || (isTold.value ? '您目前暂无绑定手机号，请立马设置' : ''),
  )
  const { isBusy, once } = useBusy()
  const { mobile, code, buttonText, sendCode, changeProved } = useSmsCode({
    refusal: { title: '失败', cancel: '取消' },
  })

  /** Gives the account the new number, which its code proves. */
  async function vcode(): Promise<void> {
    const reply = await changeProved((proved) =>
      changeMobile(proved, { refusal: { confirm: '确定' } }),
    )
    if (!reply?.ok) return
    // Not awaited, so the new number appears behind the open message.
    void load()
    await tell(reply.message ?? '')
    if (isShown.value) void back()
  }

  return {
    nowmobile,
    mobile,
    code,
    buttonText,
    isBusy,
    getcard: () => sendCode(() => showToast('发送成功！', 'success')),
    vcode: once(vcode),
  }
}
