import { setIconBadge } from '@/platform/badge'
import { emit } from '@/platform/events'
import { clearStorage, getStorage, setStorage } from '@/platform/storage'

/** What the phone remembers of its owner, whoever is logged in. */
const keptKeys = ['lastTime', 'guida', 'nft', 'evaluate', 'adotGift']

/** Forgets the logged-in user. The service is asked nothing, and the page decides where to go. */
export function logOut(): void {
  const kept = keptKeys.map((key) => [key, getStorage(key) ?? ''] as const)
  setIconBadge(0)
  clearStorage()
  for (const [key, value] of kept) setStorage(key, value)
  emit('freshen', { mes: true })
}
