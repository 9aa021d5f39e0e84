import type { Code } from '@rules/codes'
import { getStorage, setStorage } from '@/platform/storage'
import { user } from './user'

/** What can vanish from the list that tells of it. */
export type Kind = 'pickup' | 'address' | 'text'

/** What was sent, as long as the user hasn't been told how it ended. */
export interface OpenWish<Order = unknown> {
  at: number
  order: Order
  /** the number that its request carries, also when it comes again */
  number?: string
  kind?: Kind
  /** the entries that its list had before; none where they couldn't be read */
  before?: string[]
  /** its own number, once it is known to be placed */
  id?: string
  /** the money, or the coins, may have gone */
  mayBePaid?: boolean
}

const key = 'open wishes'
const day = 24 * 60 * 60_000

/** what the storage had no room for */
let unstored: Record<string, OpenWish> | undefined

/** By whose they are, and where they were sent from. After a day nobody asks for them any more. */
function readAll(): [string, OpenWish][] {
  const all = Object.entries(unstored ?? getStorage<Record<string, OpenWish>>(key) ?? {})
  return all.filter(([, { at }]) => at > Date.now() - day)
}

function writeAll(entries: [string, OpenWish][]): void {
  const wishes = Object.fromEntries(entries)
  unstored = setStorage(key, wishes) ? undefined : wishes
}

const ownPlace = (place: string) => `${user.value?.username} ${place}`

export function recallWish<Order>(place: string): OpenWish<Order> | undefined {
  return Object.fromEntries(readAll())[ownPlace(place)] as OpenWish<Order> | undefined
}

export function keepWish(place: string, wish: OpenWish): void {
  writeAll([...readAll(), [ownPlace(place), wish]])
}

/** Ends a wish, unless a newer one has taken its place. */
export function forgetWish(place: string, { at }: OpenWish): void {
  writeAll(readAll().filter(([its, wish]) => its !== ownPlace(place) || wish.at !== at))
}

/** The user has been told how an order ended, wherever that was. */
export function forgetOrder(id: Code): void {
  writeAll(readAll().filter(([, wish]) => wish.id !== String(id)))
}

/**
 * Something is closed, changed or deleted: the same once more is a new wish, whose request has a new
 * number. An order keeps its own where its list could be read before: that shows which one was closed,
 * and any other may still be on its way. What is of a `kind` that also vanishes from its list gets a new
 * one in any case.
 */
export function renewNumbers(kind?: Kind): void {
  const mayBeIt = (wish: OpenWish) => !wish.before || (kind && wish.kind === kind)
  const renew = (wish: OpenWish) => (mayBeIt(wish) ? { ...wish, number: undefined } : wish)
  writeAll(readAll().map(([its, wish]) => [its, renew(wish)]))
}
