/*
 * Changes the password of the account, with a code sent to the account's own number as proof. Each
 * showing of the page fetches the length rule, which is checked here first; the change then runs
 * inside the SMS helper's proof step, and success leads back.
 */
import { reactive, ref, toRefs, watchEffect } from 'vue'
import { askAccount } from '@/common/account/account'
import { useOwnMobile } from '@/common/account/useOwnMobile'
import { post } from '@/common/request'
import { useBusy } from '@/common/useBusy'
import { useSmsCode } from '@/common/account/useSmsCode'
import { user } from '@/common/user'
import { ask, showToast } from '@/platform/dialogs'
import { onShow } from '@/platform/page'
import { back } from '@/platform/pages'

interface PasswordRule {
  minpassword?: number | string
  maxpassword?: number | string
  /** the same in words */
  passwordrule: string
}

export function useCpass() {
  const password = ref('')
  const rule = reactive<PasswordRule>({ passwordrule: '' })
  const { isBusy, once } = useBusy()
  const { mobile, code, buttonText, sendCode, changeProved } = useSmsCode({
    refusal: { title: '失败', cancel: '取消' },
  })

  const { ownMobile } = useOwnMobile()
  // Runs again when the account's number arrives or changes, so codes go to that number.
  watchEffect(() => (mobile.value = ownMobile.value))

  onShow(() => {
    if (user.value) void passrule()
  })

  async function passrule(): Promise<void> {
    const reply = await askAccount<PasswordRule>('user/passwordrule', {}, { refusal: false })
    // Filled in place, since the returned ref reads this object; a failed load keeps the rule
    // known before.
    if (reply.ok) Object.assign(rule, reply.data)
  }

  /** Changes the password, which the code in an SMS allows. */
  async function vcode(): Promise<void> {
    // Taken once, so the length checked and the password sent are the same even if the field
    // changes during the wait.
    const typed = password.value
    if (!code.value || !typed) return
    const { length } = typed
    // until the rule has come, the service alone judges
    const isOutside = length < Number(rule.minpassword) || length > Number(rule.maxpassword)
    if (isOutside) await ask(rule.passwordrule)
    else if ((await changeProved(() => cpass(typed)))?.ok) void back()
  }

  /** In a form, since addresses end up in the logs of servers. */
  const cpass = (typed: string) =>
    askAccount(
      'user/edituserinfo',
      { password: typed, version: 2 },
      { send: post, refusal: { cancel: '取消' } },
    )

  return {
    ...toRefs(rule),
    mobile,
    code,
    password,
    buttonText,
    isBusy,
    getcard: () => sendCode(() => showToast('发送成功！', 'success')),
    vcode: once(vcode),
  }
}
