import type { Area } from '../area'
import { lottery } from './lottery'

export const rewards: Area = { endpoints: lottery }
