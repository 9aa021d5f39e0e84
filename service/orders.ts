import { randomInt } from 'node:crypto'
import { orderStatus, type OrderStatus, type RewardKind } from '../rules/orders'
import type { Settings } from '../rules/settings'
import { content, type Store } from './store'

/** A pickup order as the service keeps it. What the app shows of it is worked out when it is read. */
export interface Order {
  id: string
  username: string
  /** in milliseconds since 1970 */
  bookedAt: number
  /** set by the user's cancelling or deleting, and on sample orders, which stand still */
  status?: OrderStatus
  type: 'clothes' | 'book' | 'appliances'
  appkey: string
  channel: string
  /** the band chosen at booking */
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
  fixed_type: RewardKind
  fixed_content: string
  gongyi_heart_to_credit: string
  /** regional prices per kilogram, frozen at booking: coins, yuan, hearts */
  prices: { lnb: number; price: number; heart: number }
  /** the double-coin coupon that counts for this order, or the empty text */
  coupon: string
}

export const orders = content<Order[]>('orders', () => [])

/** Keeps a new order and gives it a number that nobody can guess. */
export function placeOrder(store: Store, order: Omit<Order, 'id'>): Order {
  const id = `${randomInt(1e7, 1e8)}${randomInt(1e7, 1e8)}`
  const placed = { id, ...order }
  orders(store).push(placed)
  return placed
}

const road = [
  orderStatus.accepted,
  orderStatus.collecting,
  orderStatus.inTransit,
  orderStatus.signed,
]

/** Where an order is: it stays booked for five steps, then moves on with each. */
export function statusOf(order: Order, settings: Settings, now: number): OrderStatus {
  if (order.status !== undefined) return order.status
  const steps = Math.floor((now - order.bookedAt) / 1000 / Number(settings.orderStepSeconds))
  return steps < 5 ? orderStatus.booked : road[Math.min(steps - 5, road.length - 1)]
}
