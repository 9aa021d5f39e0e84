import { reactive, toRefs } from 'vue'
import type { Advertisement } from '@/common/advertisement'
import { askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { claimCoupon } from '@/common/mall/coupons'
import { asUser, open, trans } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { forgetWithUser, user } from '@/common/user'
import { signed } from '@/common/who'
import { emit } from '@/platform/events'

/** The advertisement and the puzzle that pop up over the page, each once while the app runs. */
export function usePopUps() {
  const state = reactive({
    ad3: [] as Advertisement[],
    /** whether the advertisement may still pop up */
    ad3flag: true,
    /** whether a puzzle waits to be put together, and 1 once that was seen */
    nftFlag: false,
    nftmask: 0,
  })
  forgetWithUser(state, () => ({ nftFlag: false }))

  loadOnShow(
    async () => {
      const request = signed('username')
      return (
        user.value && askPart<{ has_complex?: number | string }>('promotionnft/nftinfo', request)
      )
    },
    ({ has_complex }) => (state.nftFlag = Number(has_complex) > 0),
  )

  function close(): void {
    state.ad3flag = false
  }

  /** Follows the advertisement; one for a coupon claims that. */
  function followAd(fun: string, path: string, tab: string, color: string, adid: string): void {
    if (fun === 'coupon') asUser(() => claim(path, adid))
    else trans(fun, path, tab, color, adid)
  }

  const { once } = useBusy()
  const claim = once(async (itemid: string, coupon_id: string) => {
    if (!(await claimCoupon({ itemid, coupon_id }))) return
    close()
    emit('freshen', { mes: true })
  })

  function GoNftbag(): void {
    state.nftmask = 1
    void open('/pages/nftbag/nftbag')
  }

  return { ...toRefs(state), close, followAd, GoNftbag }
}
