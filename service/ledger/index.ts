import type { Area } from '../area'
import { cards } from './cards'
import { samplePayouts, settleOrders } from './orders'
import { payments } from './payments'

export const ledger: Area = {
  endpoints: { ...payments, ...cards },
  settle: settleOrders,
  entries: samplePayouts,
}
