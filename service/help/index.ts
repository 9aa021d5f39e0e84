/*
 * Joins the endpoints and drawings of customer service into one area.
 */
import type { Area } from '../area'
import { complaints } from './complaints'
import { drawings } from './drawings'
import { helpPages } from './help'

export const help: Area = { endpoints: { ...helpPages, ...complaints }, drawings }
