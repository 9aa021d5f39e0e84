import { computed } from 'vue'
import { user } from '@/common/user'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'

const key = 'phone'

interface Stored {
  list?: unknown
  /** whose numbers they are; older lists don't say */
  username?: string
}

/** The numbers that the user has topped up on this phone, a new one in front; three are offered. */
export function useNumbers() {
  const all = computed<string[]>(() => {
    const { list, username } = getStorage<Stored>(key) ?? {}
    const isOwn = !username || username === user.value?.username
    return isOwn && Array.isArray(list) ? list.filter((one) => typeof one === 'string') : []
  })

  function keep(list: string[]): void {
    if (list.length) setStorage(key, { list, username: user.value?.username })
    else removeStorage(key)
  }

  return {
    offered: () => all.value.slice(0, 3),
    add: (number: string) => all.value.includes(number) || keep([number, ...all.value]),
    del: (number: string) => keep(all.value.filter((one) => one !== number)),
    clearStor: () => keep([]),
  }
}
