import { readonly, ref } from 'vue'

/**
 * One tap, one order: of the actions wrapped by `once`, one runs at a time, and taps meanwhile do
 * nothing.
 */
export function useBusy() {
  const isBusy = ref(false)

  function once<Values extends unknown[]>(
    run: (...values: Values) => Promise<unknown>,
  ): (...values: Values) => Promise<void> {
    return async (...values) => {
      if (isBusy.value) return
      isBusy.value = true
      try {
        await run(...values)
      } finally {
        isBusy.value = false
      }
    }
  }

  return { isBusy: readonly(isBusy), once }
}
