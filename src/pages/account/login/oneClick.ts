import { ref } from 'vue'
import type { LoginAnswer } from '@rules/account'
import { askLogin, noteNewUser } from '@/common/account/loginWays'
import { globalState } from '@/common/state'
import { signed } from '@/common/who'
import { listen } from '@/platform/events'
import { type CarrierProof, onelogin, preLogin } from '@/platform/oneClick'
import { back } from '@/platform/pages'

/** The carrier's screen for a login with the phone's own number. It covers the login page. */
export function useOneClick(isLoggedIn: () => boolean) {
  /** while true, the screen stands in for the page's own form */
  const prelogin = ref(globalState.prelogin)
  const isScreenOpen = ref(false)

  // a finished login closes the screen, whichever of its buttons started it
  listen('logs', ({ msg }) => {
    if (msg) isScreenOpen.value = false
  })

  /** Opens the screen where the carrier had it ready at the start; by now that may have run out. */
  async function one(): Promise<void> {
    if (!prelogin.value) return
    await preLogin()
    isScreenOpen.value = true
  }

  /** The screen ended without a login: "other ways" (30002), or the user closed it. */
  function leaveScreen(code: number): void {
    if (code === 30002) prelogin.value = isScreenOpen.value = false
    if (code === 30003 || (code === 30006 && !isLoggedIn())) void back()
  }

  async function mobilelogin(proof: CarrierProof): Promise<LoginAnswer | undefined> {
    const mobile = await onelogin(proof).catch(() => '')
    if (!mobile) return undefined
    const answer = await askLogin('brand/register_login', {
      ...signed(),
      mobile,
      univerify: 1,
      mobilecode: 100000 + Math.floor(Math.random() * 900000),
      channel: 'self',
      device: globalState.osName,
      ...proof,
    })
    if (answer) noteNewUser(answer, 'carrier')
    return answer
  }

  return { prelogin, isScreenOpen, one, leaveScreen, mobilelogin }
}
