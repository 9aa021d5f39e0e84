import type { Area } from '../area'
import { celebrate, levels } from './levels'
import { memberInfo } from './member'

export const membership: Area = { endpoints: levels, settle: celebrate, userInfo: memberInfo }
