import { computed, shallowRef } from 'vue'

const isOnline = shallowRef(navigator.onLine)
addEventListener('online', () => (isOnline.value = true))
addEventListener('offline', () => (isOnline.value = false))

/** Whether the last request got through; the phone itself may be online all the same. */
export const isAnswered = shallowRef(true)

export const isConnected = computed(() => isOnline.value && isAnswered.value)
