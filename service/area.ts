import type { Advertisement } from './core/advertisements'
import type { Drawings } from './core/drawing'
import type { Call, Endpoints } from './core/endpoint'
import type { Store } from './core/store'
import type { Entry } from './ledger/entries'
import type { Order } from './ledger/orders'
import type { User } from './ledger/users'
import type { SampleMessage } from './messages/messages'

/** What a part of the service, as wide as a folder of the app's pages, adds to the whole. */
export interface Area {
  endpoints: Endpoints
  /** how the operator's pictures of the area are drawn */
  drawings?: Drawings
  /**
   * web pages whose content isn't fixed, by their path, such as "/mobile/h5/rule.html": HTML that begins
   * with its heading. `html` of hono/html makes values safe. Fixed pages lie in the area's web/
   */
  webPages?: Record<string, (call: Call) => { toString: () => string }>
  /** by the number of their slot */
  advertisements?: Record<string, Advertisement[]>
  /** its tiles on the home tab: in the wide row, and above one another */
  tiles?: { across?: Tile[]; vertical?: Tile[] }
  /** what a first start has in the ledger, and in the message centre, by user name */
  entries?: (now: number, store: Store) => Record<string, Entry[]>
  messages?: Record<string, SampleMessage[]>
  /** its fields of the user's profile */
  userInfo?: (user: User, call: Call) => object
  /** does whatever has fallen due; it runs before anything is read */
  settle?: (call: Call) => void
  /** a pickup has been weighed and paid out */
  onPayout?: (order: Order, user: User, call: Call) => void
  /** the app has counted something, such as a visit to a page, by names of its own */
  onPoint?: (names: string[], user: User, call: Call) => void
  /** somebody accepts money in WeChat: gives whether the area has sent it under that id */
  onTransfer?: (id: string, call: Call) => boolean
  /** its orders that cost money */
  payments?: Payments
}

export interface Tile {
  aid: string
  /** below the picture base */
  picture: string
  /** the route that it opens */
  url: string
}

export interface Payments {
  /** the user name of who has ordered; nothing when the order isn't the area's */
  buyer: (call: Call, id: string) => string | undefined
  /** what an order still costs in yuan; nothing when it isn't the area's */
  due: (call: Call, id: string) => number | undefined
  /** the money has come: it is told once */
  paid: (call: Call, id: string) => void
}
