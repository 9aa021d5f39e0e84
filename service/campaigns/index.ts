import type { Area } from '../area'
import { renewals } from './renewals'

export const campaigns: Area = { endpoints: renewals }
