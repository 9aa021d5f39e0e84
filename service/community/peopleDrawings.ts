/*
 * Draws the pictures around a person's page once, when the module loads, and files them under
 * their path below the picture base. Other code builds addresses from the same paths, such as
 * `people/background.png` in `infoOf`, so a key can't be renamed here alone. Most entries are
 * finished SVG texts; the star signs are only described as icons with a subject.
 */
import { signs } from '../../rules/constellation'
import type { Drawings } from '../core/drawing'
import { drawCode } from '../core/qrCode'
import { place, svg, write } from '../core/svg'
import { bag, outdoors, stand } from './shapes'

/**
 * Centres a text on its x, so that the level stays in place whether it has one digit or two.
 */
const middle = 'text-anchor="middle"'
const levelColours = ['#7fa99b', '#4f9fc4', '#7a77d8', '#c46bb5', '#e0763c']

/** The badge of somebody's level, from 1 to 10: a new colour with every second one. */
function levelBadge(level: number): string {
  // Levels 1 and 2 give index 0, level 7 gives floor(6 / 2) = 3, and 10 gives 4, the last colour.
  // A level above 10 would find no colour.
  const colour = levelColours[Math.floor((level - 1) / 2)]
  return svg(
    120,
    48,
    `<rect width="120" height="48" rx="24" fill="${colour}"/><path d="M24 12l4 8 9 1-6 6 1 9-8-4-8 4 1-9-6-6 9-1z" fill="#ffe08a"/>` +
      write(`LV${level}`, 76, 34, 28, `${middle} font-weight="700"`, '#fff'),
  )
}

/**
 * Later shapes cover earlier ones: ground, pale disc, the extras in `more`, and the main subject
 * on top. The subject is 168 wide from x 236, so its middle is at 320, that of the picture.
 */
const milestone = (subject: string, ground: string, more = '') =>
  svg(
    640,
    280,
    `<rect width="640" height="280" fill="${ground}"/><circle cx="320" cy="150" r="116" fill="#fff" opacity=".5"/>${more}${place(subject, 236, 62, 168)}`,
  )

/**
 * Badge numbers start at 1 while the index starts at 0, hence `index + 1` in both path and level.
 * `outdoors` draws 600 wide, so the background stretches it by 1.25 to fill 750; tree, house and
 * bag stay outside that group to keep their proportions. The group code is 352 wide with a margin
 * of 24 on each side, which makes 400.
 */
export const peopleDrawings: Drawings = {
  ...Object.fromEntries(
    Array.from({ length: 10 }, (_, index) => [
      `image/ali/my/vip${index + 1}.png`,
      levelBadge(index + 1),
    ]),
  ),
  ...Object.fromEntries(
    signs.map(({ code, subject }) => [
      `image/ali/room/star/${code}.png`,
      { kind: 'icon' as const, subject },
    ]),
  ),
  'people/group.png': svg(
    400,
    400,
    `<rect width="400" height="400" fill="#fff"/>${drawCode('青鹭鸟粉丝社群', 24, 24, 352)}`,
  ),
  'people/background.png': svg(
    750,
    480,
    `<g transform="scale(1.25 1)">${outdoors(480, '#cfeaf5')}</g>` +
      stand('deciduous-tree', 30, 400, 200) +
      stand('house-with-garden', 520, 404, 190) +
      bag(250, 430, 90),
  ),
  'people/pickup.png': milestone(
    't-shirt',
    '#dff0e6',
    place('jeans', 90, 110, 100) + place('socks', 450, 110, 96),
  ),
  'people/joined.png': milestone(
    'handshake',
    '#fdeccb',
    place('party-popper', 90, 100, 100) + place('confetti-ball', 450, 100, 100),
  ),
  'people/birthday.png': milestone(
    'birthday-cake',
    '#ffe0e6',
    place('balloon', 96, 60, 110) + place('wrapped-gift', 450, 110, 100),
  ),
}
