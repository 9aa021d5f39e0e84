import type { Area } from '../area'
import { boardGifts } from './boardGifts'
import { cardDraw } from './cardDraw'
import { drawDrawings } from './drawDrawings'
import { drawTasks } from './drawTasks'
import { settleTree } from './drops'
import { milestone, milestoneRules } from './milestone'
import { milestoneDrawings } from './milestoneDrawings'
import { quiz } from './quiz'
import { quizDrawings } from './quizDrawings'

/** The card draw, the quiz, the tree that all users water, and gifts for a place on a board. */
export const games = {
  endpoints: { ...cardDraw, ...drawTasks, ...quiz, ...milestone, ...boardGifts },
  drawings: { ...drawDrawings, ...quizDrawings, ...milestoneDrawings },
  webPages: { '/mobile/h5/meilpost/new_Milepost.html': milestoneRules },
  settle: settleTree,
} satisfies Partial<Area>
