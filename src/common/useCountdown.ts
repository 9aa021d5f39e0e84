import { type MaybeRefOrGetter, onScopeDispose, readonly, ref, toValue, watch } from 'vue'

/** The whole seconds left until a moment (in milliseconds since 1970); 0 once it has passed. */
export function useCountdown(end: MaybeRefOrGetter<number>) {
  const secondsLeft = ref(0)
  let timer: ReturnType<typeof setTimeout>

  function count() {
    clearTimeout(timer)
    const left = toValue(end) - Date.now()
    secondsLeft.value = Math.max(0, Math.ceil(left / 1000))
    if (left > 0) timer = setTimeout(count, left % 1000 || 1000)
  }

  watch(() => toValue(end), count, { immediate: true })
  onScopeDispose(() => clearTimeout(timer))
  return readonly(secondsLeft)
}
