import { look, type Store } from '../core/store'
import { weighed } from '../ledger/earnings'
import { type Order, orders } from '../ledger/orders'

/** The paid-out pickups on a channel, such as a team's, but for appliances: they have no weight. */
export function collectedOn(store: Store, channel: string): Order[] {
  return look(orders(store)).filter(
    (order) => order.channel === channel && order.type !== 'appliances' && Boolean(order.earned),
  )
}

/** Their kilograms. */
export function weightOn(store: Store, channel: string, type?: Order['type']): number {
  return weightOf(collectedOn(store, channel).filter((order) => !type || order.type === type))
}

export function weightOf(found: Order[]): number {
  return Math.round(found.reduce((sum, order) => sum + weighed(order), 0) * 10) / 10
}
