import { nextTick, onScopeDispose, ref, type Ref, watch } from 'vue'
import { countAwaited } from '@/common/leaving'
import { showLoading } from '@/platform/dialogs'
import { type OpenPage, topPage } from '@/platform/pages'

/**
 * Whether a page still waits for the answers that it opens with. What stands below them, in the
 * class `below-answers`, shows once they are there; a lost one holds it back for three seconds at
 * most. A page that has little to show meanwhile soon says that it loads.
 */
export function useFirstAnswers(
  { id }: OpenPage,
  screen: Readonly<Ref<unknown>>,
  scroller: Readonly<Ref<HTMLElement | undefined>>,
): Readonly<Ref<boolean>> {
  const isWaiting = ref(true)
  const awaited = countAwaited(id)
  const timers: ReturnType<typeof setTimeout>[] = []
  let endLoading = () => {}

  function sayLoading(): void {
    if (topPage.value?.id === id && isBare(scroller.value!)) endLoading = showLoading()
  }

  function end(): void {
    unwatch()
    timers.forEach(clearTimeout)
    endLoading()
    isWaiting.value = false
  }

  // the indicator takes a moment to appear
  const wait = () =>
    timers.push(
      setTimeout(sayLoading, 550),
      setTimeout(() => (isWaiting.value = false), 3000),
    )
  watch(screen, wait, { once: true })
  // what it had held back may be all that the page shows before the last answer; a closed one shows nothing
  watch(isWaiting, () => scroller.value && !isBare(scroller.value) && endLoading(), {
    flush: 'post',
  })

  const hasAll = () => Boolean(screen.value) && !awaited.value
  const unwatch = watch(
    hasAll,
    async () => {
      // one answer may lead to the next question
      await nextTick()
      if (hasAll()) end()
    },
    { flush: 'post' },
  )
  onScopeDispose(end)
  return isWaiting
}

/**
 * Whether a page holds something back, or has no words but those of its own header, and doesn't say
 * itself that it loads, as a list does.
 */
function isBare(page: HTMLElement): boolean {
  const header = page.querySelector('header')?.innerText ?? ''
  const holdsBack = Boolean(page.querySelector('.waiting .below-answers'))
  const isEmpty = page.innerText.trim() === header.trim()
  return (holdsBack || isEmpty) && !page.innerText.includes('加载中')
}
