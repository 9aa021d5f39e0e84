import type { Area } from '../area'
import { levels } from './levels'

export const membership: Area = { endpoints: levels }
