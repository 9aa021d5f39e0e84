import type { Ref } from 'vue'
import type { Address } from '@rules/address'
import { emit, listen } from '@/platform/events'
import { onHide, usePage } from '@/platform/page'
import { getStorage, setStorage } from '@/platform/storage'
import { askAddresses } from '../account/account'
import { renewNumbers } from '../openWishes'
import { user } from '../user'

declare module '@/platform/events' {
  interface AppEvents {
    /** the address book has closed after a choice */
    modifyInfo: true
    /** a change of the address book has ended */
    addressBook: true
  }
}

/** Where the address book leaves the chosen address for the form that had opened it. */
const key = 'defarea'

export function chooseAddress(area: Address | undefined): void {
  setStorage(key, { area: area ?? '' })
}

/** Sends a change of an address in the book: the one that was chosen before may be another by now. */
export async function changeBook<Answer>(
  itemid: Address['itemid'],
  send: () => Promise<Answer>,
): Promise<Answer> {
  renewNumbers('address')
  chooseAddress(undefined)
  try {
    return await send()
  } finally {
    // who has left meanwhile may have got the old one once more, or has chosen another, which stays
    if (String(chosenAddress()?.itemid) === String(itemid)) chooseAddress(undefined)
    emit('addressBook', true)
  }
}

/** Runs when a change of the address book ends while this page is on screen, to ask for it again. */
export function onBookChanged(run: () => unknown): void {
  const { isShown } = usePage()
  listen('addressBook', () => isShown.value && run())
}

/** Who comes back to an empty book may have added an address: it says that there is none once that is known. */
export function forgetEmptyBook(book: Ref<Address[] | undefined>): void {
  onHide(() => {
    if (!book.value?.length) book.value = undefined
  })
}

/** The chosen address, unless another user chose it. */
export function chosenAddress(): Address | undefined {
  const area = getStorage<{ area?: Address | '' }>(key)?.area
  return area && area.username === user.value?.username ? area : undefined
}

/**
 * The addresses of which a form takes the default one: that alone which the user chose in the address
 * book, or else the whole book; nothing when the service doesn't say.
 */
export async function findAddresses(): Promise<Address[] | undefined> {
  const chosen = chosenAddress()
  if (chosen) return [{ ...chosen, status: 1 }]
  return user.value ? askAddresses({ loading: '加载中' }) : []
}

/**
 * The one address that was chosen for a thing of its own, as the address book has it by now, or none
 * when it was deleted. One that isn't from there, such as an order's, stays as it is.
 */
export async function findAgain(address: Address): Promise<Address[] | undefined> {
  const book = address.itemid ? await askAddresses({ loading: '加载中' }) : [address]
  return book
    ?.filter(({ itemid }) => String(itemid) === String(address.itemid))
    .map((known) => ({ ...known, status: 1 }))
}

/** Runs with each address that is tapped in the address book over this page, once that has closed. */
export function onAddressChosen(use: (address: Address) => void): void {
  const { isShown } = usePage()
  listen('modifyInfo', () => {
    const address = chosenAddress()
    if (address && isShown.value) use(address)
  })
}
