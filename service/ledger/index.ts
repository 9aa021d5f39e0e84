import type { Area } from '../area'
import { payments } from './payments'

export const ledger: Area = { endpoints: payments }
