import { ref } from 'vue'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { user } from '@/common/user'
import { showToast } from '@/platform/dialogs'
import { listen } from '@/platform/events'
import { onVisit } from '@/platform/page'
import { useFirstBonus } from './useFirstBonus'

/** The extra coins of a user's first order, which pop up once while the app runs. */
export function useFirstOrder() {
  const firstOrderShow = ref(false)
  onVisit(() => (firstOrderShow.value = false))
  /** the user has logged in to get them */
  let priceTip = false
  listen('priceTip', () => (priceTip = true))

  const bonus = useFirstBonus((card) => {
    const isOffered = !user.value || card === 1
    firstOrderShow.value = isOffered && (firstOrderShow.value || !globalState.price_pop)
    if (firstOrderShow.value) globalState.price_pop = 1
    if (priceTip && card !== 1) setTimeout(showToast, 300, '领取失败，仅首单可享')
    priceTip = false
  })

  function loginForPrice(): void {
    globalState.price_pop = 0
    void open('/pages/login/login', { type: 'price' })
  }

  return { ...bonus, firstOrderShow, loginForPrice }
}
