import { ref } from 'vue'
import { askAccount } from '@/common/account/account'
import { useOwnMobile } from '@/common/account/useOwnMobile'
import { hasExpired } from '@/common/askService'
import { asUser, open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { ask } from '@/platform/dialogs'

export function useMysave() {
  const { ownMobile: mobile } = useOwnMobile()
  /** whether it is said that today's attempt at a deletion is used up */
  const unsub = ref(false)
  const { once } = useBusy()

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

  return {
    mobile,
    unsub,
    changeNumber,
    changePassword: () => asUser(changePassword),
    getQuestion: once(getQuestion),
  }
}
