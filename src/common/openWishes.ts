import { getStorage, setStorage } from '@/platform/storage'
import { user } from './user'

/** What was sent, as long as the user hasn't been told how it ended. */
export interface OpenWish<Order = unknown> {
  username?: string
  at: number
  order: Order
  /** the entries that its list had before; none where they couldn't be read */
  before?: string[]
  /** the number that its request keeps while no answer has come */
  number?: string
  /** its own number, once it is known to be placed */
  id?: string
  /** the money, or the coins, may have gone */
  mayBePaid?: boolean
}

const key = 'open wishes'
const day = 24 * 60 * 60_000

/** The user's own, by where they were sent from. After a day nobody asks for them any more. */
function readAll(): Record<string, OpenWish> {
  const all = Object.entries(getStorage<Record<string, OpenWish>>(key) ?? {})
  const isOwn = ({ username, at }: OpenWish) =>
    username === user.value?.username && at > Date.now() - day
  return Object.fromEntries(all.filter(([, wish]) => isOwn(wish)))
}

export function recallWish<Order>(place: string): OpenWish<Order> | undefined {
  return readAll()[place] as OpenWish<Order> | undefined
}

export function keepWish(place: string, wish: OpenWish): void {
  setStorage(key, { ...readAll(), [place]: wish })
}

export function forgetWish(place: string): void {
  const { [place]: _, ...others } = readAll()
  setStorage(key, others)
}

/** The user has been told how an order ended, wherever that was. */
export function forgetOrder(id: string): void {
  for (const [place, wish] of Object.entries(readAll())) if (wish.id === id) forgetWish(place)
}
