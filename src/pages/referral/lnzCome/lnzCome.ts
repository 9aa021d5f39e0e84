/*
 * Takes a user through joining as a partner: login, the ticked agreement and the partner state are
 * checked in this order before the request goes out. Those who are partners already and those who
 * have just joined both end up at the centre page.
 */
import { ref } from 'vue'
import { pointReport } from '@/common/api'
import { askService } from '@/common/askService'
import { pause } from '@/common/leaving'
import { askPartner, partnerState, tellBarred } from '@/common/referral/partner'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { ask, showToast } from '@/platform/dialogs'

/** Invites people to become partners. */
export function useLnzCome() {
  const { answer: partner } = useOwnAnswer(askPartner)
  /** whether the agreement is ticked */
  const xy = ref(true)

  const { isBusy, once } = useBusy()

  async function goToCentre(): Promise<void> {
    pointReport('hhr_recruit_redirect_unique')
    await open('/pages/hhrCenter/hhrCenter')
  }

  const apply = useClaim({
    send: () => {
      const request = { ...signed('username', 'auth'), merchant_id: '1' }
      return askService<object>('envcash/qln_partner', request, { refusal: 'toast' })
    },
    // Asks afresh for the state instead of reading the one loaded with the page, which predates
    // the request. If that answer is missing too, the result is undefined, not false: unknown
    // stays apart from "no partner".
    isDone: async () => {
      const found = await askPartner()
      return found && Boolean(partnerState(found))
    },
  })

  /** Makes the user a partner. */
  const incomeLnz = once(async () => {
    if (!user.value) return open('/pages/login/login')
    if (!xy.value) return ask('预约前请先仔细阅读并同意《合伙人协议》!')
    pointReport('hhr_recruit_click_unique')
    const state = partnerState(partner.value)
    // Has to come before the next check: 'barred' is truthy as well and would pass for a partner.
    if (state === 'barred') return tellBarred()
    if (state) {
      showToast('您已经是合伙人啦')
      // Leaves the toast time to be read before the page changes.
      await pause(2000)
      return goToCentre()
    }
    const end = await apply({})
    if (!end) return undefined
    if (end.message) showToast(end.message)
    return goToCentre()
  })

  return { xy, isBusy, incomeLnz, changexy: () => (xy.value = !xy.value) }
}
