import { orderStatus, type OrderStatus } from '../../rules/orders'

/** For so many steps an order stays booked, since it can only be changed then. */
const changeable = 5

/** Where a sample order stands still, by its state. It took its steps so fast, in milliseconds. */
export const stands = { booked: 0, accepted: 5, collecting: 6, inTransit: 7, signed: 8 } as const
export const samplePace = 4 * 3_600_000

/** An order's way: how many steps after its booking it reaches each state, and when a sample did. */
export const road: [status: OrderStatus, after: number, inSample: number][] = [
  [orderStatus.booked, 0, stands.booked],
  [orderStatus.accepted, changeable, stands.accepted],
  [orderStatus.collecting, changeable + 1, stands.collecting],
  [orderStatus.pickedUp, changeable + 2, stands.inTransit],
  [orderStatus.inTransit, changeable + 2, stands.inTransit],
  [orderStatus.signed, changeable + 3, stands.signed],
]
