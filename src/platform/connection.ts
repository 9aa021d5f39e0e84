import { computed, shallowRef, watch } from 'vue'

const isOnline = shallowRef(navigator.onLine)

/** Whether the last request got through; the phone itself may be online all the same. */
export const isAnswered = shallowRef(true)

// what failed while the phone was offline says nothing about the connection that it has now
addEventListener('online', () => (isOnline.value = isAnswered.value = true))
addEventListener('offline', () => (isOnline.value = false))

export const isConnected = computed(() => isOnline.value && isAnswered.value)

/** Between two tries, in milliseconds. */
const shortestWait = 2000
const longestWait = 60_000

/**
 * Once a request got no answer, asks by itself until one does: after growing waits, while the app is
 * in front. `ask` is any harmless request.
 */
export function askUntilAnswered(ask: () => Promise<unknown>): void {
  let wait = shortestWait
  let lostAt = 0
  let timer: ReturnType<typeof setTimeout>

  async function tryAgain(): Promise<void> {
    clearTimeout(timer)
    if (isOnline.value && !document.hidden) await ask()
    if (isAnswered.value) return
    wait = Math.min(2 * wait, longestWait)
    timer = setTimeout(tryAgain, wait)
  }

  watch(isAnswered, (isBack) => {
    clearTimeout(timer)
    if (isBack) return
    // where only some requests get through, the waits go on growing
    const isNew = Date.now() - lostAt > 3 * longestWait
    wait = isNew ? shortestWait : Math.min(2 * wait, longestWait)
    lostAt = Date.now()
    timer = setTimeout(tryAgain, wait)
  })
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden && !isAnswered.value) void tryAgain()
  })
}
