import { orderStatus, type OrderStatus } from '../../rules/orders'

/**
 * How many steps after its booking an order reaches each state; a sample order stands still at one of
 * them. Orders stay booked for a while, since they can only be changed then.
 */
export const stands = { booked: 0, accepted: 5, collecting: 6, inTransit: 7, signed: 8 } as const

/** How long a step of a sample order took, in milliseconds. */
export const samplePace = 4 * 3_600_000

/** An order's way. */
export const road: [status: OrderStatus, after: number][] = [
  [orderStatus.booked, stands.booked],
  [orderStatus.accepted, stands.accepted],
  [orderStatus.collecting, stands.collecting],
  [orderStatus.pickedUp, stands.inTransit],
  [orderStatus.inTransit, stands.inTransit],
  [orderStatus.signed, stands.signed],
]
