import type { Area } from '../area'
import { celebrate, levels } from './levels'

export const membership: Area = { endpoints: levels, settle: celebrate }
