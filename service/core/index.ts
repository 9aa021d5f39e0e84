/*
 * Merges the endpoints of three modules into one area; of equal names, the later spread wins.
 */
import type { Area } from '../area'
import { advertisements } from './advertisements'
import { app } from './drawings'
import { regionTree } from './regions'
import { pictureChecks } from './uploads'

export const foundation: Area = {
  endpoints: { ...advertisements, ...regionTree, ...pictureChecks },
  drawings: app,
}
