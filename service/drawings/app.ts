/*
 * Maps picture addresses to what is drawn for them: either finished SVG text, or a description
 * with a kind and a subject. The numbered icons are generated and spread into the same table.
 */
import type { Drawings } from './index'
import { place, svg } from './svg'

/**
 * The line is path data on a 32 by 32 field: "m8 20 8-8 8 8" runs through (8,20), (16,12) and
 * (24,20), so it points up.
 */
const caret = (line: string) =>
  svg(
    32,
    32,
    `<path d="${line}" fill="none" stroke="#76696a" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/>`,
  )

/** Pictures that no single area owns. */
export const app: Drawings = {
  'ad/share.jpg': {
    kind: 'banner',
    subject: 't-shirt',
    words: '旧衣服，别扔',
    more: '免费上门回收',
  },
  'image/kvt/img/index/service.png': svg(
    96,
    96,
    `<circle cx="48" cy="48" r="46" fill="#fff" stroke="#ffd9d3" stroke-width="3"/>${place('headphone', 20, 20, 56)}`,
  ),
  'image/ali/stray/clound/bofang.png': {
    kind: 'tile',
    subject: 'play-button',
    colour: '#dfe7ec',
    size: [600, 450],
  },
  'image/kvt/question/top.png': caret('m8 20 8-8 8 8'),
  'image/kvt/question/bottom.png': caret('m8 12 8 8 8-8'),
  ...questionNumbers(),
}

/**
 * The table above calls this while the module loads, which works because function declarations are
 * hoisted. Index 0 gives q1 and index 9 gives q10.
 */
function questionNumbers(): Drawings {
  return Object.fromEntries(
    Array.from({ length: 10 }, (_, index) => [
      `image/kvt/orderInfo/q${index + 1}.png`,
      { kind: 'icon', subject: `keycap-${index + 1}` },
    ]),
  )
}
