import { onScopeDispose, ref, watch } from 'vue'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

/** For what goes on without its page: what follows it waits until the page is back on screen. */
export function useFollow() {
  const { isShown } = usePage()
  const isGone = ref(false)
  onScopeDispose(() => (isGone.value = true))

  /** Ends as soon as the page is on screen, or gone. */
  async function untilBack(): Promise<void> {
    if (isShown.value || isGone.value) return
    await new Promise<void>((resolve) => {
      const stop = watch([isShown, isGone], () => (stop(), resolve()), { flush: 'sync' })
    })
  }

  /** Opens what follows as soon as the page is on screen; who has left it for good reads a note. */
  async function follow(next: () => unknown, note: string): Promise<void> {
    await untilBack()
    if (isGone.value) showToast(note)
    else await next()
  }

  return { follow, untilBack, isGone }
}
