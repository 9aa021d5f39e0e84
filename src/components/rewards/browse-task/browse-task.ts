import { computed, onScopeDispose, ref, watch } from 'vue'
import { isCode } from '@rules/codes'
import { askService } from '@/common/askService'
import { askContent, pageInSetup } from '@/common/leaving'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { isConnected } from '@/platform/connection'
import { showToast } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { back, stack } from '@/platform/pages'

declare module '@/platform/events' {
  interface AppEvents {
    /** the lottery period for which the community is browsed, or the empty text to end that */
    browseShequn: string
  }
}

/** Counts so many seconds of browsing and reports them to the lottery period, once. */
export function useBrowseTask(duration: number, browseId: () => string) {
  const pageId = pageInSetup()
  const startTime = Date.now()
  const elapsedTime = ref(0)
  const isCompleted = computed(() => elapsedTime.value >= duration)
  const progressPercent = computed(() => Math.min(100, (elapsedTime.value / duration) * 100))

  // by the clock, since a phone slows the timers of an app in the background
  const timer = setInterval(() => {
    elapsedTime.value = (Date.now() - startTime) / 1000
    if (isCompleted.value) completeTask()
  }, 100)
  onScopeDispose(() => clearInterval(timer))

  function completeTask(): void {
    clearInterval(timer)
    void askContent(sendOddsCard, { pageId })
  }

  /** whether the answer to the report got lost: the card may be missing */
  let isLost = false

  async function sendOddsCard(): Promise<void> {
    const actid = browseId()
    if (!actid || !user.value) return
    const task = { type: '18', actid, merchant_id: '1' }
    const reply = await askService(
      'promotionhighworth/send_odds_card',
      { ...signed('username'), ...task },
      { refusal: false },
    )
    isLost = Boolean(reply.isLost)
    const isReported = reply.ok || isCode(reply.code, 200)
    if (!isReported && !isLost) showToast(reply.message || '上报失败')
  }

  watch(isConnected, (isBack) => {
    if (isBack && isLost) void askContent(sendOddsCard, { pageId })
  })

  /** Back to the lottery, which lies below the page unless a change of tab has closed it. */
  const goBack = useBusy().once(async () => {
    if (!isCompleted.value) return
    if (isLost) await sendOddsCard()
    if (stack.value.length > 1) return void back()
    void open('/pages/gjzdetail/gjzdetail', { actid: browseId() })
    emit('browseShequn', '')
  })

  return { isCompleted, progressPercent, goBack }
}
