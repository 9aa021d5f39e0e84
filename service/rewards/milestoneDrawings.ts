/*
 * Maps picture paths to drawings of a tree in four stages, growing from a side of 130 to one of
 * 340, and of what surrounds it. A subject's left edge is 200 minus half its side and its top 352
 * minus its side, so a tree of any size stays centred with its foot on the soil.
 */
import type { Drawings } from '../core/drawing'
import { place, svg, write } from '../core/svg'

/** The tree of a stage, which stands on its piece of ground. */
const tree = (subject: string, side: number, more = '') =>
  svg(
    400,
    400,
    `<ellipse cx="200" cy="352" rx="150" ry="34" fill="#8ccf7e"/><ellipse cx="200" cy="346" rx="72" ry="16" fill="#8a5a3b"/>
    ${place(subject, 200 - side / 2, 352 - side, side)}${more}`,
  )

/**
 * A spot is the upper left corner of a coin on the 400 by 400 canvas, so [120, 120] covers 120 to
 * 164 both ways. The markup follows the tree's, which paints the coins over the leaves.
 */
const coins = (...spots: [x: number, y: number][]) =>
  spots.map(([x, y]) => place('coin', x, y, 44)).join('')

export const milestoneDrawings: Drawings = {
  'milestone/tree1.png': tree('seedling', 130),
  'milestone/tree2.png': tree('herb', 200),
  'milestone/tree3.png': tree('deciduous-tree', 290, coins([120, 120], [230, 160])),
  'milestone/tree4.png': tree(
    'deciduous-tree',
    340,
    coins([90, 110], [170, 60], [250, 120], [180, 170]),
  ),
  'milestone/drop.png': { kind: 'icon', subject: 'droplet' },
  'milestone/banner.png': svg(
    750,
    420,
    `<rect width="750" height="420" fill="#8fd0ff"/><circle cx="640" cy="90" r="46" fill="#ffe27a"/>
    <path transform="translate(-30 -70)" d="M60 150q20-50 70-30 40-40 80 0 60-10 50 40H70q-20 0-10-10z" fill="#fff" opacity=".8"/>
    ${write('浇水种树', 375, 200, 84, 'text-anchor="middle" font-weight="800"', '#fff')}
    ${write('瓜分66666鹭鸟币', 375, 276, 46, 'text-anchor="middle" font-weight="700"', '#0b5fb8')}
    <path d="M0 380q190-60 375-20t375-20v80H0z" fill="#d9efff"/>`,
  ),
  'image/ali/pagesMilepost/app_shareImg.png': {
    kind: 'tile',
    subject: 'deciduous-tree',
    words: '浇水种树',
    colour: '#cbe9ff',
  },
}
