import { phoneStatus, type PhoneStatus } from '../../../rules/phoneOrders'
import type { Call } from '../../core/endpoint'
import { content, pick } from '../../core/store'
import type { User } from '../../ledger/users'
import { samplePhoneOrders } from './sampleOrders'

export interface PhoneOrder {
  id: string
  username: string
  /** in milliseconds since 1970 */
  orderedAt: number
  /** a sample order stands still, so many steps after it was placed */
  standsAt?: number
  isCancelled?: boolean
  /** set once it is, so that it stays so when the app starts at a slower pace */
  isSold?: true
  /** 1: sent in by courier, 2: collected at the door */
  type: 1 | 2
  model: number
  /** in yuan */
  price: number
  /** the condition as pairs of question and answer: "屏幕:完好,外观:划痕" */
  condition: string
  truename: string
  mobile: string
  province: string
  city: string
  district: string
  address: string
  exdate: string
  starttime: string
  endtime: string
}

export const phoneOrders = content<PhoneOrder[]>('phoneOrders', samplePhoneOrders)

/** The partner's way with a phone, a step each. */
const roads: Record<PhoneOrder['type'], PhoneStatus[]> = {
  1: [
    phoneStatus.placed,
    phoneStatus.reviewed,
    phoneStatus.fetched,
    phoneStatus.received,
    phoneStatus.inspected,
    phoneStatus.sold,
  ],
  2: [
    phoneStatus.placed,
    phoneStatus.reviewed,
    phoneStatus.visited,
    phoneStatus.inspected,
    phoneStatus.sold,
  ],
}

export function phoneStatusOf(order: PhoneOrder, { settings, now }: Call): PhoneStatus {
  if (order.isCancelled) return phoneStatus.cancelled
  if (order.isSold) return phoneStatus.sold
  const pace = Number(settings.orderStepSeconds) * 1000
  const gone = order.standsAt ?? Math.floor((now - order.orderedAt) / pace)
  const road = roads[order.type]
  return road[Math.min(gone, road.length - 1)]
}

export function settlePhones(call: Call): void {
  const isDue = (order: PhoneOrder) =>
    !order.isSold && phoneStatusOf(order, call) === phoneStatus.sold
  for (const order of pick(phoneOrders(call.store), isDue)) order.isSold = true
}

/** Whether a user has sold a phone. */
export function hasSoldPhone(call: Call, { username }: User): boolean {
  return phoneOrders(call.store).some(
    (order) => order.username === username && phoneStatusOf(order, call) === phoneStatus.sold,
  )
}

export const newOrderNumber = ({ store }: Call): string => store.chance.number(15)
