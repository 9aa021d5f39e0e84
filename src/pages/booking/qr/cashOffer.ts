import { onScopeDispose, reactive, type Ref, toRefs, watch } from 'vue'
import { pointReport } from '@/common/api'
import { user } from '@/common/user'
import { onVisit, usePage } from '@/platform/page'

/**
 * Offers the user of a cash order to give that away, a moment after the page has come. Before the
 * service was asked, nobody knows whether that has happened already.
 */
export function useCashOffer(isCash: () => boolean, isAsked: Ref<boolean>) {
  const { isShown } = usePage()
  const state = reactive({
    gyBoxFlag: false,
    /** it is open or about to: whatever else pops up waits */
    isDue: false,
  })
  let timer: ReturnType<typeof setTimeout>
  onScopeDispose(() => clearTimeout(timer))
  onVisit(offer)
  watch(isAsked, () => isShown.value && offer())

  function offer(): void {
    clearTimeout(timer)
    state.isDue = isCash() && user.value !== undefined
    if (!state.isDue || !isAsked.value) return
    timer = setTimeout(() => {
      state.gyBoxFlag = true
      pointReport('zgytc_show,zgytc_show_unique')
    }, 300)
  }

  return { ...toRefs(state), offer }
}
