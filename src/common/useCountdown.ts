import { type MaybeRefOrGetter, onScopeDispose, readonly, ref, toValue, watch } from 'vue'

/**
 * The seconds left until a moment (in milliseconds since 1970); 0 once it has passed. It counts by
 * whole seconds, or by another step in milliseconds.
 */
export function useCountdown(end: MaybeRefOrGetter<number>, step = 1000) {
  const secondsLeft = ref(0)
  let timer: ReturnType<typeof setTimeout>

  function count() {
    clearTimeout(timer)
    const left = toValue(end) - Date.now()
    secondsLeft.value = Math.max(0, (Math.ceil(left / step) * step) / 1000)
    if (left > 0) timer = setTimeout(count, left % step || step)
  }

  watch(() => toValue(end), count, { immediate: true })
  onScopeDispose(() => clearTimeout(timer))
  return readonly(secondsLeft)
}
