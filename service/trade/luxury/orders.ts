import { luxuryStatus, type LuxuryStatus } from '../../../rules/luxury'
import type { Contact } from '../../../rules/address'
import type { Call } from '../../core/endpoint'
import { content } from '../../core/store'
import { sampleLuxuryOrders } from './sampleOrders'

/** What its user decided last: to ask, to send the thing in, to sell it, to have it back, or to end it. */
export type Decision = keyof typeof roads

export interface LuxuryOrder {
  id: string
  username: string
  /** in milliseconds since 1970 */
  orderedAt: number
  decision: Decision
  decidedAt: number
  /** how long a step of a sample order takes, in milliseconds */
  pace?: number
  category: string
  brand: number
  remark: string
  pictures: string[]
  /** where and when a courier fetches it */
  contact?: Contact
  takeTime?: string
  /** the Alipay account that is paid */
  payee?: { name: string; account: string }
}

export const luxuryOrders = content<LuxuryOrder[]>('luxuryOrders', sampleLuxuryOrders)

/** The appraisers and couriers go a step at a time; the last one waits for the next decision. */
const roads = {
  ask: [luxuryStatus.asked, luxuryStatus.quoted],
  send: [luxuryStatus.booked, luxuryStatus.received, luxuryStatus.appraised],
  sell: [luxuryStatus.agreed, luxuryStatus.paid],
  takeBack: [luxuryStatus.returning, luxuryStatus.returned],
  cancel: [luxuryStatus.cancelled],
}

export function luxuryStatusOf(order: LuxuryOrder, { settings, now }: Call): LuxuryStatus {
  const { decision, decidedAt, pace = Number(settings.orderStepSeconds) * 1000 } = order
  // the machine's clock may have been set back since
  const gone = Math.max(0, Math.floor((now - decidedAt) / pace))
  const road = roads[decision]
  return road[Math.min(gone, road.length - 1)]
}

export function decide(order: LuxuryOrder, decision: Decision, { now }: Call): void {
  Object.assign(order, { decision, decidedAt: now, pace: undefined })
}
