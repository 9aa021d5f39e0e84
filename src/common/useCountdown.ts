import { type MaybeRefOrGetter, onScopeDispose, readonly, ref, toValue, watch } from 'vue'

/**
 * The seconds left until a moment (in milliseconds since 1970); 0 once it has passed. It counts by
 * whole seconds, or by another step in milliseconds. While there is no end it stands still.
 */
export function useCountdown(end: MaybeRefOrGetter<number | undefined>, step = 1000) {
  const secondsLeft = ref(0)
  let timer: ReturnType<typeof setTimeout>

  function count() {
    clearTimeout(timer)
    const moment = toValue(end)
    if (moment === undefined) return
    const left = moment - Date.now()
    secondsLeft.value = Math.max(0, (Math.ceil(left / step) * step) / 1000)
    if (left > 0) timer = setTimeout(count, left % step || step)
  }

  watch(() => toValue(end), count, { immediate: true })
  onScopeDispose(() => clearTimeout(timer))
  return readonly(secondsLeft)
}
