import { type Address, defaultAddress } from '@rules/address'
import { listen } from '@/platform/events'
import { usePage } from '@/platform/page'
import { getStorage, setStorage } from '@/platform/storage'
import { askAddresses } from '../account/account'
import { user } from '../user'

declare module '@/platform/events' {
  interface AppEvents {
    /** the address book has closed after a choice */
    modifyInfo: true
  }
}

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

/**
 * The address that the user chose in the address book, or else the default one; `null` when there is
 * none, and nothing when the service doesn't say.
 */
export async function findAddress(): Promise<Address | null | undefined> {
  const chosen = chosenAddress()
  if (chosen || !user.value) return chosen ?? null
  const addresses = await askAddresses({ loading: '加载中' })
  return addresses && (defaultAddress(addresses) ?? null)
}

/** Runs with each address that is tapped in the address book over this page, once that has closed. */
export function onAddressChosen(use: (address: Address) => void): void {
  const { isShown } = usePage()
  listen('modifyInfo', () => {
    const address = chosenAddress()
    if (address && isShown.value) use(address)
  })
}
