import type { Address } from '@rules/address'
import { getStorage, setStorage } from '@/platform/storage'
import { user } from './user'

/** Where the address book leaves the chosen address for the form that had opened it. */
const key = 'defarea'

export function chooseAddress(area: Address | undefined): void {
  setStorage(key, { area: area ?? '' })
}

/** The chosen address, unless another user chose it. */
export function chosenAddress(): Address | undefined {
  const area = getStorage<{ area?: Address | '' }>(key)?.area
  return area && area.username === user.value?.username ? area : undefined
}
