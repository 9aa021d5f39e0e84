/*
 * Joins the endpoints and drawings of pickup records into one area; of two equal keys the later
 * spread wins.
 */
import type { Area } from '../area'
import { detailDrawings } from './detailDrawings'
import { drawings } from './drawings'
import { modifyDrawings } from './modifyDrawings'
import { orderChanges } from './orderChanges'
import { pickups } from './records'

export const records: Area = {
  endpoints: { ...pickups, ...orderChanges },
  drawings: { ...drawings, ...detailDrawings, ...modifyDrawings },
}
