import { onScopeDispose, reactive, toRefs } from 'vue'
import { pointReport } from '@/common/api'
import { user } from '@/common/user'
import { onShow } from '@/platform/page'

/** Offers the user of a cash order to give that away, a moment after the page has come. */
export function useCashOffer(isCash: () => boolean) {
  const state = reactive({
    gyBoxFlag: false,
    /** it is open or about to: whatever else pops up waits */
    isDue: false,
  })
  let timer: ReturnType<typeof setTimeout>
  onScopeDispose(() => clearTimeout(timer))
  onShow(offer)

  function offer(): void {
    clearTimeout(timer)
    state.isDue = isCash() && user.value !== undefined
    if (!state.isDue) return
    timer = setTimeout(() => {
      state.gyBoxFlag = true
      pointReport('zgytc_show,zgytc_show_unique')
    }, 300)
  }

  return { ...toRefs(state), offer }
}
