import { minuteText } from '../../rules/dates'
import type { OrderDetail } from '../../rules/orderRecord'
import { orderStatus, type OrderStatus, type RewardKind } from '../../rules/orders'
import type { RegionalPrices } from '../../rules/rewards'
import type { Settings } from '../../rules/settings'
import { type Earnings, earningsOf, paysOnSigning, roundSum, weighed } from './earnings'
import { type Call, Refusal } from '../core/endpoint'
import { barredOrders } from './barredOrders'
import { rareOrders } from './rareOrders'
import { road, samplePace, stands } from './road'
import { sampleOrders } from './sampleOrders'
import { content, look, pick, pickOne, type Store } from '../core/store'
import { type Asset, type Entry, give } from './entries'
import { needUser, type User, users } from './users'

/** A pickup order as the service keeps it. What the app shows of it is worked out when it is read. */
export interface Order {
  id: string
  username: string
  /** in milliseconds since 1970 */
  bookedAt: number
  /** set when the user cancels the order, or deletes it after that */
  status?: typeof orderStatus.cancelled | typeof orderStatus.deleted
  endedAt?: number
  /** a sample order stands still: one of `stands` */
  standsAt?: number
  type: 'clothes' | 'book' | 'appliances'
  appkey: string
  channel: string
  /** the band chosen at booking; the estimated price of an appliance */
  weight: string
  truename: string
  mobile: string
  province: string
  city: string
  district: string
  address: string
  /** the pickup's day ("2026-12-24") and window ("08:00" to "10:00"; both may be empty) */
  exdate: string
  brandtime: string
  brandendtime: string
  brandnote: string
  fixed_type: RewardKind | ''
  fixed_content: string
  gongyi_heart_to_credit: string
  /** regional prices per kilogram, frozen at booking: coins, yuan, hearts */
  prices: Required<RegionalPrices>
  /** the double-coin coupon that counts for this order, or the empty text */
  coupon: string
  /** whether it was its user's first order, and whether it earns Ant Forest energy */
  isFirst: boolean
  hasEnergy: boolean
  /** what it has earned; missing until that is paid out */
  earned?: Earnings
  /** how the user rated it, and whether the coins for that were collected */
  rating?: { level: string; tags: string; comment: string; isRewarded?: boolean }
  isShared?: boolean
  /** whether the puzzle piece that it earned was announced */
  isPieceShown?: boolean
  /** whether the red packet that it brought was paid */
  isPacketOpen?: boolean
  /** what a pickup for stray animals gives them for a kilogram, unless dog food */
  food?: { name: string; grams: number }
  /** how many parcels it makes, when more than one */
  parcels?: number
  /** what only a few orders have, as their record tells it */
  more?: Partial<OrderDetail>
  /** where the new thing of an old-for-new order goes, unless to the pickup's address */
  giftAddress?: { name: string; mobile: string; address: string }
}

const samples = (now: number, settings: Settings) =>
  [sampleOrders, rareOrders, barredOrders].flatMap((list) => list(now, settings))

/** The step that pays an order out. */
const paidAt = (order: Order) => (paysOnSigning(order) ? stands.signed : stands.inTransit)

export const orders = content<Order[]>('orders', (now, _, settings) =>
  samples(now, settings).map((order) => {
    const isPaid = order.standsAt! >= paidAt(order)
    return isPaid ? { ...order, earned: earningsOf(order) } : order
  }),
)

/** Keeps a new order and gives it a number that nobody can guess. */
export function placeOrder(
  store: Store,
  order: Omit<Order, 'id' | 'isFirst' | 'hasEnergy'>,
): Order {
  const id = store.chance.number(16)
  const user = findOwner(store, order)
  const isFirst = user !== undefined && isFirstOrder(store, user)
  const placed = { id, ...order, isFirst, hasEnergy: Boolean(user?.energy) }
  orders(store).push(placed)
  return placed
}

/** Whether the user's next order is the first one. */
export function isFirstOrder(store: Store, { username, userweight }: User): boolean {
  return !userweight && !ordersOf(store, username).length
}

/** A user's orders but those that were cancelled, to look at. */
export function ordersOf(store: Store, username: string): Order[] {
  return look(orders(store)).filter((order) => order.username === username && !order.status)
}

export function findOrder(store: Store, id: string): Order | undefined {
  return pickOne(orders(store), (one) => one.id === id)
}

/** An order of whoever asks: its number alone opens nothing. */
export function needOrder(call: Call, id: string): Order {
  const { username } = needUser(call)
  const order = findOrder(call.store, id)
  if (order?.username !== username) throw new Refusal('订单不存在')
  return order
}

/** The steps that an order has gone so far, the latest first. */
export function stepsOf(order: Order, { settings, now }: Pick<Call, 'settings' | 'now'>) {
  const { bookedAt, standsAt, status, endedAt = now, earned } = order
  const pace = standsAt === undefined ? Number(settings.orderStepSeconds) * 1000 : samplePace
  const gone = standsAt ?? (endedAt - bookedAt) / pace
  // the steps may have been faster at an earlier start, and the machine's clock set back since
  const least = earned ? paidAt(order) : 0
  const steps = road
    .filter(([, after]) => after <= Math.max(least, gone))
    .map(([step, after]) => ({ status: step, at: Math.min(bookedAt + after * pace, endedAt) }))
  return (status ? [...steps, { status, at: endedAt }] : steps).toReversed()
}

/** When the courier took the things along, once that has happened. */
export function collectedAt(order: Order, call: Pick<Call, 'settings' | 'now'>): number {
  return stepsOf(order, call).find(({ status }) => status === orderStatus.pickedUp)!.at
}

export function statusOf(order: Order, call: Pick<Call, 'settings' | 'now'>): OrderStatus {
  return stepsOf(order, call)[0].status
}

/** Pays out whatever is due by now, each order once. It runs before anything is read. */
export function settleOrders(call: Call): void {
  const { store } = call
  renewSamples(orders(store), call)
  const isDue = (order: Order) => {
    if (order.earned || order.status) return false
    const status = statusOf(order, call)
    return (
      status === orderStatus.signed || (status === orderStatus.inTransit && !paysOnSigning(order))
    )
  }
  for (const order of pick(orders(store), isDue)) {
    const user = findOwner(store, order)
    if (user) payOut(order, user, call)
  }
}

function payOut(order: Order, user: User, call: Call): void {
  order.earned = earningsOf(order)
  const reason = payoutReasons[order.type]
  for (const [asset, amount] of rewardsIn(order, order.earned)) {
    give(call, user, asset, amount, reason, order.id)
  }
  if (order.type !== 'appliances') user.userweight = roundSum(user.userweight + weighed(order))
  for (const area of call.areas) area.onPayout?.(order, user, call)
}

const growthPerKilogram = 5

const rewardsIn = (order: Order, { coins, yuan, hearts }: Earnings): [Asset, number][] => [
  ['coins', coins],
  ['money', yuan],
  ['hearts', hearts],
  ['growth', order.type === 'appliances' ? 0 : Math.round(weighed(order) * growthPerKilogram)],
]

/** What the sample orders had brought when the service first started. */
export function samplePayouts(_: number, store: Store): Record<string, Entry[]> {
  const entries: Record<string, Entry[]> = {}
  for (const order of look(orders(store))) {
    const { id, username, earned, standsAt, bookedAt, type } = order
    if (!earned || standsAt === undefined) continue
    const at = bookedAt + paidAt(order) * samplePace
    const paid = rewardsIn(order, earned)
      .filter(([, amount]) => amount)
      .map(([asset, amount]) => ({ asset, amount, reason: payoutReasons[type], at, about: id }))
    entries[username] = [...(entries[username] ?? []), ...paid]
  }
  return entries
}

const payoutReasons = { clothes: '旧衣回收奖励', book: '书籍回收奖励', appliances: '家电回收奖励' }

/** Sample orders that are under way stay so: when the courier should have come, it starts again. */
function renewSamples(kept: Order[], { now, settings }: Call): void {
  const comesUntil = ({ exdate, brandendtime }: Order) => `${exdate} ${brandendtime}`
  for (const sample of samples(now, settings)) {
    const order = pickOne(kept, ({ id }) => id === sample.id)
    if (!order || order.status || order.standsAt === stands.signed) continue
    const end = comesUntil(order)
    if (end >= comesUntil(sample) || end >= minuteText(now)) continue
    const { bookedAt, exdate, brandtime, brandendtime } = sample
    Object.assign(order, { bookedAt, exdate, brandtime, brandendtime })
  }
}

export function findOwner(store: Store, { username }: Pick<Order, 'username'>): User | undefined {
  return pickOne(users(store), (user) => user.username === username)
}
