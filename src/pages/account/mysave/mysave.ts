import { ref } from 'vue'
import { askAccount, askMobile } from '@/common/account/account'
import { hasExpired } from '@/common/askService'
import { asUser, open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { ask } from '@/platform/dialogs'
import { onShow } from '@/platform/page'

export function useMysave() {
  /** the account's number, as far as it is known */
  const mobile = ref(user.value?.mobile ?? '')
  /** whether it is said that today's attempt at a deletion is used up */
  const unsub = ref(false)
  const { once } = useBusy()

  onShow(async () => {
    mobile.value = (await askMobile()) ?? user.value?.mobile ?? ''
  })

  const changeNumber = () => asUser(() => open('/pages/cphone/cphone'))

  async function changePassword(): Promise<void> {
    if (mobile.value) await open('/pages/cpass/cpass')
    else if (await ask('请先绑定手机号码！', { confirm: '去绑定' })) {
      await open('/pages/cphone/cphone')
    }
  }

  /** The service lets a user try once a day to delete the account. */
  async function getQuestion(): Promise<void> {
    const reply = await askAccount('user/writeoff', { method: 'question' }, { refusal: 'login' })
    if (reply.ok) await open('/pages/unsubscribe/unsubscribe')
    else unsub.value = !reply.isLost && !hasExpired(reply)
  }

  return { mobile, unsub, changeNumber, changePassword, getQuestion: once(getQuestion) }
}
