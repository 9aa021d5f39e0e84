import type { Area } from '../area'
import { cardDraw } from './cardDraw'
import { drawDrawings } from './drawDrawings'
import { drawTasks } from './drawTasks'
import { quiz } from './quiz'
import { quizDrawings } from './quizDrawings'

/** The card draw and the quiz. */
export const games = {
  endpoints: { ...cardDraw, ...drawTasks, ...quiz },
  drawings: { ...drawDrawings, ...quizDrawings },
} satisfies Partial<Area>
