import { readonly, ref } from 'vue'
import { startAction } from './leaving'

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
      const end = startAction(() => (isBusy.value = false))
      try {
        await run(...values)
      } finally {
        end()
      }
    }
  }

  return { isBusy: readonly(isBusy), once }
}
