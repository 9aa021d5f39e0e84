import { ref } from 'vue'
import { askMobile, changeMobile } from '@/common/account/account'
import { useBusy } from '@/common/useBusy'
import { useSmsCode } from '@/common/account/useSmsCode'
import { user } from '@/common/user'
import { showToast, tell } from '@/platform/dialogs'
import { onShow, usePage } from '@/platform/page'
import { back } from '@/platform/pages'

export function useCphone() {
  const { isShown } = usePage()

  /** the account's number, or that there is none */
  const nowmobile = ref(user.value?.mobile ?? '')
  const { isBusy, once } = useBusy()
  const { mobile, code, buttonText, sendCode, verifyCode } = useSmsCode({
    refusal: { title: '失败', cancel: '取消' },
  })

  onShow(info)

  async function info(): Promise<void> {
    const known = await askMobile()
    if (known !== undefined) nowmobile.value = known || '您目前暂无绑定手机号，请立马设置'
  }

  /** Proves the new number by its code, and changes to it. */
  async function vcode(): Promise<void> {
    const proved = await verifyCode()
    if (proved) await cphone(proved)
  }

  /** Gives the account the number that was proved. */
  async function cphone(proved: string): Promise<void> {
    const reply = await changeMobile(proved, { refusal: { confirm: '确定' } })
    if (!reply.ok) return
    void info()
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
