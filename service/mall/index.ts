import type { Area } from '../area'
import { orders } from './orders'

export const mall: Area = { endpoints: orders }
