/*
 * Joins medals, certificates, their pictures and the carbon figures of the profile into one area.
 */
import type { Area } from '../area'
import { carbonInfo } from './carbon'
import { certificateList } from './certificates'
import { drawings } from './drawings'
import { achieved } from './medals'

/**
 * Should both lists ever name the same endpoint, the one from the certificates would win, being
 * spread last.
 */
export const achievements: Area = {
  endpoints: { ...achieved, ...certificateList },
  drawings,
  userInfo: carbonInfo,
}
