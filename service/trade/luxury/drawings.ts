/*
 * Builds the pictures for selling luxury goods, as a map from file path to drawing. The sample
 * photos are generated from luxuryViews, so a view added there gets its picture here, while cards,
 * header and icons are listed by hand. The photo specification and the sample orders put together
 * the same luxury/category-number paths, so the numbering from 1 has to stay in step with them.
 */
import { type Drawings, icon } from '../../core/drawing'
import { place, svg, write } from '../../core/svg'
import { luxuryViews } from './views'

const folder = 'image/ali/luxury'
/**
 * Makes the x given to write the middle of the text instead of its start.
 */
const middle = 'text-anchor="middle"'
/**
 * Keyed by category like luxuryViews. A category added there but not here would hand drawView an
 * undefined subject.
 */
const subjects: Record<string, string> = { 1002: 'handbag', 1001: 'watch', 1003: 'ring' }

/** A sample photo, which names what it is to show. */
function drawView(subject: string, name: string): string {
  // The subject is centred on the 320 wide canvas, as 84 + 152 / 2 = 160, with the name below it
  // at the same middle. The path draws the four corner marks of a viewfinder.
  return svg(
    320,
    320,
    `<rect width="320" height="320" fill="#f6efe9"/>
    ${place(subject, 84, 40, 152)}
    <path d="M24 70V24h46M296 70V24h-46M24 222v46h46M296 222v46h-46" fill="none" stroke="#c8a98c" stroke-width="6"/>
    ${write(name, 160, 300, 34, `${middle} font-weight="700"`)}`,
  )
}

/** A category, as a tall card. */
function drawCategory(subject: string, name: string, colour: string): string {
  // 45 + 130 / 2 = 110, half of the width, sets the subject right above its name.
  return svg(
    220,
    260,
    `<rect width="220" height="260" rx="28" fill="${colour}"/>
    ${place(subject, 45, 34, 130)}${write(name, 110, 224, 36, `${middle} font-weight="700"`)}`,
  )
}

/** What the selling of luxury goods shows. */
export const luxuryDrawings: Drawings = {
  ...Object.fromEntries(
    Object.entries(luxuryViews).flatMap(([category, { views }]) =>
      views.map((view, index) => [
        `luxury/${category}-${index + 1}.png`,
        drawView(subjects[category], view),
      ]),
    ),
  ),
  [`${folder}/category1002.png`]: drawCategory('handbag', '箱包', '#ffe9d6'),
  [`${folder}/category1001.png`]: drawCategory('watch', '腕表', '#dfeefc'),
  [`${folder}/category1003.png`]: drawCategory('ring', '首饰', '#f8e3f0'),
  [`${folder}/header.png`]: svg(
    750,
    300,
    `<rect width="750" height="300" fill="#3b2f35"/><circle cx="620" cy="120" r="200" fill="#fff" opacity=".06"/>
    ${write('闲置好物，值得好价', 44, 130, 52, 'font-weight="800"', '#f6d9b8')}
    ${write('拍照就能估价，鉴定满意再卖', 44, 188, 28, '', '#e7d8cf')}
    ${place('handbag', 520, 70, 150)}${place('gem-stone', 640, 170, 72)}`,
  ),
  [`${folder}/promise1.png`]: icon('delivery-truck'),
  [`${folder}/promise2.png`]: icon('magnifying-glass-tilted-left'),
  [`${folder}/promise3.png`]: icon('balance-scale'),
  [`${folder}/step1.png`]: icon('camera'),
  [`${folder}/step2.png`]: icon('package'),
  [`${folder}/step3.png`]: icon('magnifying-glass-tilted-right'),
  [`${folder}/step4.png`]: icon('clipboard'),
  [`${folder}/step5.png`]: icon('money-bag'),
  [`${folder}/orders.png`]: icon('receipt'),
  [`${folder}/order.png`]: { kind: 'tile', subject: 'gem-stone', colour: '#ffe9d6' },
  [`${folder}/orderOff.png`]: { kind: 'tile', subject: 'gem-stone', colour: '#e9e6e4' },
}
