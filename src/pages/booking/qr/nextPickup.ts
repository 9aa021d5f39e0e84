import { computed, onScopeDispose, reactive, toRefs } from 'vue'
import { dayText, later } from '@rules/dates'
import { askService } from '@/common/askService'
import { useBusy } from '@/common/useBusy'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { getStorage, setStorage } from '@/platform/storage'

/** Whole days that have to pass before the phone offers the coupon again. */
const pause = 15
/** A period has seven days. */
const lastDay = 6

/**
 * The offer of a coupon for naming a period in which the next pickup may take place. `onBooked`
 * runs a moment after the service has taken it.
 */
export function useNextPickup(onBooked: () => void) {
  const state = reactive({
    nextShow: false,
    /** the first day of the period, and the days between which it can be chosen */
    beginDate: '',
    start: '',
    end: '',
  })
  const endDate = computed(
    () => state.beginDate && dayText(later(new Date(`${state.beginDate}T00:00`), lastDay)),
  )

  /** Opens the offer, unless it was used a short while ago. */
  function showNextMask(): void {
    const lastTime = Number(getStorage('lastTime'))
    const days = Math.floor((Date.now() - lastTime) / 86_400_000)
    if (lastTime && days <= pause) return showToast(`${pause}天内仅有一次领取优惠券机会`)
    initTime(new Date())
    state.nextShow = true
  }

  /** Suggests the period three months from tomorrow. */
  function initTime(today: Date): void {
    const tomorrow = later(today, 1)
    const [year, month, day] = [tomorrow.getFullYear(), tomorrow.getMonth(), tomorrow.getDate()]
    state.start = dayText(tomorrow)
    state.end = dayText(later(today, 365))
    state.beginDate = dayText(new Date(year, month + 3, day))
  }

  let timer: ReturnType<typeof setTimeout>
  onScopeDispose(() => clearTimeout(timer))
  const { isBusy, once } = useBusy()

  const yuyueNextRequest = once(async () => {
    const { ok, message = '' } = await askService('promotion/branddate', {
      ...signed('username', 'app'),
      fromdate: state.beginDate,
      todate: endDate.value,
    })
    if (!ok) return
    setStorage('lastTime', Date.now())
    state.nextShow = false
    showToast(message)
    timer = setTimeout(onBooked, 1000)
  })

  return { ...toRefs(state), endDate, isBusy, showNextMask, yuyueNextRequest }
}
