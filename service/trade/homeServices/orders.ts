import { serviceStatus } from '../../../rules/homeServices'
import type { Position } from '../../../rules/town'
import type { Call } from '../../core/endpoint'
import { content } from '../../core/store'

type ServiceStatus = (typeof serviceStatus)[keyof typeof serviceStatus]

export interface ServiceOrder {
  id: string
  username: string
  /** in milliseconds since 1970 */
  orderedAt: number
  paidAt?: number
  cancelledAt?: number
  /** a sample order stands still, before or after a merchant took it */
  standsAt?: typeof serviceStatus.sent | typeof serviceStatus.accepted
  item: number
  /** the merchants that were asked; the nearest takes it */
  merchants: number[]
  position: Position
  address: string
  mobile: string
  remark: string
  /** the day with its weekday and window, as the app puts them together */
  time: string
}

export const serviceOrders = content<ServiceOrder[]>('serviceOrders', samples)

/** A merchant accepts after a step, and a paid order is done with the next. */
export function serviceStatusOf(order: ServiceOrder, { settings, now }: Call): ServiceStatus {
  const pace = Number(settings.orderStepSeconds) * 1000
  if (order.cancelledAt) return serviceStatus.cancelled
  if (order.paidAt && now - order.paidAt >= pace) return serviceStatus.done
  if (order.paidAt) return serviceStatus.accepted
  if (order.standsAt) return order.standsAt
  return now - order.orderedAt >= pace ? serviceStatus.accepted : serviceStatus.sent
}

const hour = 3_600_000

/** What the sample account has ordered, an order in each state. */
function samples(now: number): ServiceOrder[] {
  const orders: [hours: number, item: number, rest: Partial<ServiceOrder>][] = [
    [1, 1303, { standsAt: serviceStatus.sent }],
    [20, 1102, { standsAt: serviceStatus.accepted, remark: '家里有猫，进门请关门' }],
    [24 * 9, 1201, { paidAt: now - 24 * 8 * hour }],
    [24 * 40, 2101, { paidAt: now - 24 * 39 * hour }],
    [24 * 55, 2203, { cancelledAt: now - 24 * 54 * hour }],
  ]
  return orders.map(([hours, item, rest], index) => ({
    id: String(840_215_663_019 + index * 6151),
    username: 'luniao',
    orderedAt: now - hours * hour,
    item,
    merchants: [501, 502, 503],
    position: { latitude: 31.1946, longitude: 121.4366 },
    address: '梧桐小区12号1602室',
    mobile: '13800000001',
    remark: '',
    time: `${new Date(now - (hours - 24) * hour).toLocaleDateString('sv')} 09:00-11:00`,
    ...rest,
  }))
}
