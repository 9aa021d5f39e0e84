import { computed, ref } from 'vue'
import { clockDigits } from '@rules/dates'
import { askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useCountdown } from '@/common/useCountdown'
import { user } from '@/common/user'
import { showToast } from '@/platform/dialogs'
import { listen } from '@/platform/events'
import { usePage } from '@/platform/page'
import { signed } from '../who'

const hour = 3_600_000

/** The extra coins of a user's first order, which pop up once while the app runs. */
export function useFirstOrder() {
  const { isShown } = usePage()
  /** 1: the next order earns them */
  const first_card = ref(0)
  const firstOrderShow = ref(false)
  /** the user has logged in to get them */
  let priceTip = false
  listen('priceTip', () => (priceTip = true))

  loadOnShow(getEquity, (card) => {
    first_card.value = card
    firstOrderShow.value = !globalState.price_pop && (!user.value || card === 1)
    if (firstOrderShow.value) globalState.price_pop = 1
    if (priceTip && card !== 1) setTimeout(showToast, 300, '领取失败，仅首单可享')
    priceTip = false
  })

  async function getEquity(): Promise<number | undefined> {
    if (!user.value) return 0
    const reply = await askService<{ first_card: number | string }>(
      'promotioncoupon/order_coupon_equity',
      { ...signed('username', 'app'), merchant_id: 1 },
      { refusal: false },
    )
    return reply.ok ? Number(reply.data?.first_card) : undefined
  }

  /** The offer lasts until one o'clock in the night, and starts anew with each day. */
  const secondsLeft = useCountdown(() => {
    const isOffered = isShown.value && firstOrderShow.value
    return isOffered ? new Date().setHours(0, 0, 0, 0) + 25 * hour - 1 : 0
  })

  function loginForPrice(): void {
    globalState.price_pop = 0
    void open('/pages/login/login', { type: 'price' })
  }

  return {
    first_card,
    firstOrderShow,
    firstOrderClock: computed(() => clockDigits(secondsLeft.value).join(':')),
    loginForPrice,
  }
}
