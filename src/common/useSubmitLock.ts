import { onScopeDispose } from 'vue'
import { useBusy } from './useBusy'
import { onVisit } from '@/platform/page'

const lockTime = 5000

/** One tap, one order: each tap on a submit button closes it for five seconds and more. */
export function useSubmitLock() {
  const { isBusy, once } = useBusy()
  let timer: ReturnType<typeof setTimeout>
  let wake = () => {}
  onVisit(() => wake())
  onScopeDispose(() => clearTimeout(timer))

  /** Ends when the user comes back to the page, or after the time of the lock. */
  function untilShown(): Promise<void> {
    clearTimeout(timer)
    return new Promise((resolve) => {
      wake = resolve
      timer = setTimeout(resolve, lockTime)
    })
  }

  /**
   * Runs what a tap asks for, unless the button is closed. It opens at once when that gives true:
   * the service has answered. Otherwise it opens after its time, or when the user comes back to the page.
   */
  const submit = once(async (run: () => Promise<boolean>) => {
    const lock = untilShown()
    if (!(await run())) await lock
  })

  return { isBusy, submit }
}
