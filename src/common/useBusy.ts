import { readonly, ref } from 'vue'
import { PageLeft, startAction } from './leaving'

/**
 * One tap, one order: of the actions wrapped by `once`, one runs at a time, and taps meanwhile do
 * nothing. What is still to be sent, opened or closed isn't once the user has left the page.
 */
export function useBusy() {
  const isBusy = ref(false)

  function once<Values extends unknown[]>(
    run: (...values: Values) => Promise<unknown>,
  ): (...values: Values) => Promise<void> {
    return async (...values) => {
      if (isBusy.value) return
      isBusy.value = true
      const end = startAction()
      try {
        await run(...values)
      } catch (failure) {
        if (!(failure instanceof PageLeft)) throw failure
      } finally {
        end()
        isBusy.value = false
      }
    }
  }

  return { isBusy: readonly(isBusy), once }
}
