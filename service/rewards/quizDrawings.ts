/*
 * Maps picture paths to the drawings of the quiz: a tall cover, a wide banner and the card for the
 * puzzle piece. Later markup is painted over earlier markup, so hills and backgrounds come first
 * in each.
 */
import type { Drawings } from '../core/drawing'
import { place, svg, write } from '../core/svg'

/**
 * Makes x the centre of the words instead of their start: 375 on a canvas 750 wide, 280 on one 560
 * wide. The banner's title goes without it and so starts at 60.
 */
const middle = 'text-anchor="middle"'

export const quizDrawings: Drawings = {
  'image/ali/answer/cover.png': svg(
    750,
    1000,
    `<path d="M0 760q180-90 375-40t375-20v300H0z" fill="#7cc98a"/><path d="M0 850q200-70 400-20t350-30v200H0z" fill="#57b36e"/>
    ${write('环保答题', 375, 210, 104, `${middle} font-weight="800" letter-spacing="6"`, '#12684a')}
    ${write('每天五道小题，答对就有鹭鸟币', 375, 282, 36, middle, '#2f7d5c')}
    ${place('globe-showing-asia-australia', 195, 360, 360)}
    ${place('deciduous-tree', 40, 640, 190)}${place('evergreen-tree', 540, 650, 170)}
    ${place('light-bulb', 560, 330, 110)}${place('coin', 90, 380, 96)}${place('recycling-symbol', 110, 540, 84)}`,
  ),
  'image/ali/answer/banner.png': svg(
    750,
    380,
    `<path d="M0 300q200-70 400-20t350-30v130H0z" fill="#7cc98a"/>
    ${write('环保答题', 60, 220, 72, 'font-weight="800"', '#12684a')}
    ${place('globe-showing-asia-australia', 500, 130, 190)}${place('seedling', 380, 230, 90)}`,
  ),
  'image/ali/answer/puzzle.png': svg(
    560,
    360,
    `<rect width="560" height="360" rx="32" fill="#fff4dc"/>${place('puzzle-piece', 200, 40, 160)}
    ${write('答对全部题目', 280, 256, 36, `${middle} font-weight="700"`, '#8a4b1a')}
    ${write('获得一块公益拼图碎片', 280, 308, 30, middle, '#5b3a1c')}`,
  ),
}
