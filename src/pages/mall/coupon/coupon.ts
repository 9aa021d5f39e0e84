import { ref, watch } from 'vue'
import { isCode } from '@rules/codes'
import { readTime } from '@rules/dates'
import { askList } from '@/common/askService'
import { claimCoupon, type Coupon } from '@/common/mall/coupons'
import { useBusy } from '@/common/useBusy'
import { useOwnList } from '@/common/useOwnList'
import { user } from '@/common/user'
import { signed } from '@/common/who'

export const couponTabs = [
  { name: '全部', status: '0,1', empty: '还没任何卡券！' },
  { name: '已使用', status: '2', empty: '还没有已使用的优惠券！' },
  { name: '已过期', status: '3', empty: '还没有已过期的优惠券！' },
]

export function useCouponWallet() {
  const tab = ref(0)
  const lists = couponTabs.map(({ status }) =>
    useOwnList<Coupon>((page) => {
      const values = { ...signed('app', 'username'), status }
      return askList('promotioncoupon/list', page > 1 ? { ...values, page } : values)
    }),
  )

  /** One list after the other, the one on top first. */
  async function load(): Promise<void> {
    for (const list of lists) await list.restart()
  }
  watch(() => user.value?.username, load, { immediate: true })

  const { isBusy, once } = useBusy()
  const claim = once(async (coupon: Coupon) => {
    // whatever came of it, also when the answer got lost, the list tells
    await claimCoupon(coupon)
    await load()
  })

  return { tab, lists, isBusy, claim }
}

/** Whether a coupon ends within three days. */
export function endsSoon({ coupon_status, totime }: Coupon, now = Date.now()): boolean {
  return isCode(coupon_status, 1) && readTime(totime) - now <= 3 * 86_400_000
}
