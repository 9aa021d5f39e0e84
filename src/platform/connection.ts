import { computed, shallowRef } from 'vue'

const isOnline = shallowRef(navigator.onLine)

/** Whether the last request got through; the phone itself may be online all the same. */
export const isAnswered = shallowRef(true)

// what failed while the phone was offline says nothing about the connection that it has now
addEventListener('online', () => (isOnline.value = isAnswered.value = true))
addEventListener('offline', () => (isOnline.value = false))

export const isConnected = computed(() => isOnline.value && isAnswered.value)
