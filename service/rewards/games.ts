import type { Area } from '../area'
import { cardDraw } from './cardDraw'
import { drawDrawings } from './drawDrawings'
import { drawTasks } from './drawTasks'

/** The card draw. */
export const games = {
  endpoints: { ...cardDraw, ...drawTasks },
  drawings: drawDrawings,
} satisfies Partial<Area>
