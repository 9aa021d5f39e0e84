/*
 * Draws the pictures of the puzzles from one source: drawWhole gives the markup of a finished
 * picture, and the other drawings dim it, clip it or show a part of it. All are made once, when
 * the module loads, and stored under the addresses that the puzzle pages put together. Icons, the
 * rubbish pages' banner and a sample QR code complete the table.
 */
import { type Drawings, icon } from '../core/drawing'
import { drawCode } from '../core/qrCode'
import { place, svg } from '../core/svg'
import { riskyAddresses } from './fraud'
import { pieceCount, type Puzzle, puzzles } from './puzzles'

/**
 * Three columns of 200 fill the width of 600.
 */
const columns = 3
const side = 200
/**
 * Places run row by row: index 4 lies at x 200, y 200. The picture has room for two rows, so an
 * index of 6 would fall below its 400.
 */
const spots = Array.from({ length: pieceCount }, (_, index) => ({
  x: (index % columns) * side,
  y: Math.floor(index / columns) * side,
}))

/** The finished picture, 600 wide and 400 high. */
export function drawWhole({ colour, subject }: Puzzle): string {
  // This is markup without an svg element around it, so that each caller can set its own size,
  // clip or viewBox.
  return `<rect width="600" height="400" rx="20" fill="${colour}"/><circle cx="480" cy="90" r="54" fill="#fff" opacity=".7"/>
    <path d="M0 320q150-60 300-20t300-30v130H0z" fill="#fff" opacity=".45"/>${place(subject, 190, 60, 260)}`
}

/**
 * A stroke is centred on its edge. Moved in by 2, all but half a unit of its 5 stays inside the
 * square.
 */
const frame = ({ x, y }: (typeof spots)[number]) =>
  `<rect x="${x + 2}" y="${y + 2}" width="${side - 4}" height="${side - 4}" rx="14" fill="none" stroke="#fff" stroke-width="5"/>`

/** One piece where it belongs, with nothing around it: the pieces lie over each other. */
const piece = (puzzle: Puzzle, spot: (typeof spots)[number]) =>
  svg(
    600,
    400,
    `<clipPath id="p"><rect x="${spot.x}" y="${spot.y}" width="${side}" height="${side}" rx="14"/></clipPath><g clip-path="url(#p)">${drawWhole(puzzle)}</g>${frame(spot)}`,
  )

/** The same as a tile. */
const tile = (puzzle: Puzzle, { x, y }: (typeof spots)[number]) =>
  svg(
    200,
    200,
    `<rect width="200" height="200" rx="24" fill="#2b2450"/><svg x="14" y="14" width="172" height="172" viewBox="${x} ${y} ${side} ${side}">${drawWhole(puzzle)}</svg>`,
  )

/**
 * Each puzzle yields pairs of address and drawing, which flatMap puts into one list for
 * fromEntries. The inner spread matters: without it, the pairs of the pieces would stay nested one
 * level too deep. The QR code holds the first risky address, so the fraud check refuses it.
 */
export const puzzleDrawings: Drawings = {
  ...Object.fromEntries(
    puzzles.flatMap((puzzle) => [
      [`puzzle/${puzzle.itemid}-effect.png`, svg(600, 400, drawWhole(puzzle))],
      [
        `puzzle/${puzzle.itemid}-empty.png`,
        svg(
          600,
          400,
          `<rect width="600" height="400" rx="20" fill="#2b2450"/><g opacity=".16">${drawWhole(puzzle)}</g><g opacity=".3">${spots.map(frame).join('')}</g>`,
        ),
      ],
      ...spots.flatMap((spot, index) => [
        [`puzzle/${puzzle.itemid}-piece${index}.png`, piece(puzzle, spot)],
        [`puzzle/${puzzle.itemid}-tile${index}.png`, tile(puzzle, spot)],
      ]),
    ]),
  ),
  'eco/riskyCode.png': svg(
    400,
    400,
    `<rect width="400" height="400" fill="#fff"/>${drawCode(`https://${riskyAddresses[0]}/win`, 30, 30, 340)}`,
  ),
  'puzzle/task-pickup.png': icon('t-shirt'),
  'puzzle/task-rubbish.png': icon('wastebasket'),
  'image/app/rubbish/banner.png': {
    kind: 'banner',
    words: '垃圾分类',
    more: '扔之前，先查一查',
    subject: 'recycling-symbol',
    colour: '#cdeedb',
    size: [750, 300],
  },
  'image/app/rubbish/logo.png': icon('recycling-symbol'),
  'image/app/rubbish/rececy.png': icon('package'),
  'image/app/rubbish/canrececy.png': icon('wastebasket'),
  'image/app/rubbish/youhai.png': icon('battery'),
  'image/app/rubbish/chuyu.png': icon('banana'),
}
