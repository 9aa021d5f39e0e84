import type { Area } from '../area'
import { certificateList } from './certificates'
import { drawings } from './drawings'
import { achieved } from './medals'

export const achievements: Area = { endpoints: { ...achieved, ...certificateList }, drawings }
