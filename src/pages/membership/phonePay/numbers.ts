import { ref } from 'vue'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'

const key = 'phone'

/** The numbers that were topped up on this phone, a new one in front; three of them are offered. */
export function useNumbers() {
  const stored = getStorage<{ list?: unknown }>(key)?.list
  const all = ref(Array.isArray(stored) ? stored.filter((one) => typeof one === 'string') : [])

  function keep(list: string[]): void {
    all.value = list
    if (list.length) setStorage(key, { list })
    else removeStorage(key)
  }

  return {
    offered: () => all.value.slice(0, 3),
    add: (number: string) => all.value.includes(number) || keep([number, ...all.value]),
    del: (number: string) => keep(all.value.filter((one) => one !== number)),
    clearStor: () => keep([]),
  }
}
