import { computed } from 'vue'
import { clockDigits, readTime } from '@rules/dates'
import { askService } from '@/common/askService'
import { useCountdown } from '@/common/useCountdown'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { usePage } from '@/platform/page'
import { signed } from '../who'

interface Coupon {
  itemid: string
  /** by how much it multiplies the coins */
  price: number | string
  /** its end, such as "2026-12-24 23:59:59" */
  totime: string
}

/** The user's coupon for twice the coins. It counts for a booking even after its end. */
export function useDoubleCoupon() {
  const { isShown } = usePage()
  const { answer: doubleData } = useOwnAnswer(async () => {
    const reply = await askService<Coupon>(
      'promotioncoupon/creditdouble',
      { ...signed('username', 'app'), merchant_id: 1 },
      { refusal: false },
    )
    // who has none may get an empty list in its place
    if (reply.ok) return reply.data?.totime ? reply.data : null
    return undefined
  })

  const secondsLeft = useCountdown(
    () => (isShown.value && doubleData.value ? readTime(doubleData.value.totime) : 0),
    100,
  )

  return {
    doubleData,
    /** hours, minutes and seconds with a tenth, until there is no time left */
    couponClock: computed(() => {
      const [hours, minutes, seconds] = clockDigits(secondsLeft.value)
      const tenth = Math.round(secondsLeft.value * 10) % 10
      return secondsLeft.value ? [hours, minutes, `${seconds}.${tenth}`] : undefined
    }),
  }
}
