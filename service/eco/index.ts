/*
 * Joins the fraud checks, rubbish look-up and puzzles into one area, with their drawings and the
 * preview page, and ties pickups to the puzzles.
 */
import type { Area } from '../area'
import { fraudChecks } from './fraud'
import { previewPage } from './preview'
import { puzzleDrawings } from './puzzleDrawings'
import { puzzlePages } from './puzzlePages'
import { clothesChannel } from '../ledger/earnings'
import { earnPiece, puzzles } from './puzzles'
import { rubbish } from './rubbish'

export const eco: Area = {
  endpoints: { ...fraudChecks, ...rubbish, ...puzzlePages },
  drawings: puzzleDrawings,
  webPages: { '/mobile/h5/nft/nft3D.html': previewPage },
  /** A pickup on a puzzle's channel brings its next piece. */
  onPayout(order, user, call) {
    // An order on the channel "nft_2" belongs to the puzzle with itemid "2"; other channels find
    // none.
    const puzzle = puzzles.find(({ itemid }) => clothesChannel(order) === `nft_${itemid}`)
    // A puzzle that is over brings no more pieces.
    if (puzzle && !puzzle.isOver) earnPiece(call, user, puzzle)
  },
}
