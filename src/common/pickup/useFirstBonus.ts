import { computed, ref } from 'vue'
import { clockDigits } from '@rules/dates'
import { askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { useCountdown } from '@/common/useCountdown'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { usePage } from '@/platform/page'

const hour = 3_600_000

/** The extra coins of a user's first order; `onKnown` runs with each answer about them. */
export function useFirstBonus(onKnown: (card: number) => void = () => {}) {
  const { isShown } = usePage()
  /** 1: the next order earns them */
  const first_card = ref(0)

  loadOnShow(getEquity, (card) => {
    first_card.value = card
    onKnown(card)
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
  const end = () => new Date().setHours(0, 0, 0, 0) + 25 * hour
  const secondsLeft = useCountdown(() => (isShown.value ? end() : 0))

  return { first_card, firstOrderClock: computed(() => clockDigits(secondsLeft.value).join(':')) }
}
