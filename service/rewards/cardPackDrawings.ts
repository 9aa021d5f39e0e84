/*
 * Draws the pictures of the card pack and its pages in code and lists them by the path under which
 * they are asked for. Stamps and red packets are built as SVG text, while the page heads share one
 * banner maker.
 */
import { banners, type Drawings } from '../core/drawing'
import { place, svg, write } from '../core/svg'

/** A stamp, set a little askew. */
function stamp(words: string, colour: string): string {
  const middle = 'text-anchor="middle"'
  // Up to three characters are set at 34 and longer words at 27, so both fit the inner ring, which
  // is 120 wide: 3 × 34 = 102 and 4 × 27 = 108.
  return svg(
    160,
    160,
    `<g transform="rotate(-18 80 80)" opacity=".8"><circle cx="80" cy="80" r="70" fill="none" stroke="${colour}" stroke-width="5"/>
    <circle cx="80" cy="80" r="60" fill="none" stroke="${colour}" stroke-width="2" stroke-dasharray="6 5"/>
    ${write(words, 80, 91, words.length > 3 ? 27 : 34, `${middle} font-weight="700"`, colour)}</g>`,
  )
}

/**
 * Once over, the same envelope fades to 0.45 on a greyer ground. 24 + 112 + 24 makes 160, which
 * centres it.
 */
const packet = (isOver: boolean) =>
  svg(
    160,
    160,
    `<rect width="160" height="160" fill="${isOver ? '#eeeae8' : '#ffe6e1'}"/><g opacity="${isOver ? 0.45 : 1}">${place('red-envelope', 24, 24, 112)}</g>`,
  )

const banner = banners(260)

/**
 * The entry for orderHead names its size after the spread, so 750 by 130 replaces any size that
 * the banner brings.
 */
export const cardPackDrawings: Drawings = {
  'image/ali/coupon/overdue.png': stamp('已过期', '#8d8380'),
  'image/ali/coupon/lack.png': stamp('库存不足', '#8d8380'),
  'image/ali/coupon/used_.png': stamp('已领取', '#e0364b'),
  'image/ali/drawlist/used_seal.png': stamp('已使用', '#e0364b'),
  'image/ali/coupon/redBag.png': packet(false),
  'image/ali/coupon/redBagDis.png': packet(true),
  'image/ali/drawlist/double_card.png': svg(
    160,
    160,
    `<rect width="160" height="160" fill="#ffedc4"/>${place('coin', 18, 18, 88)}
    ${write('×2', 78, 138, 50, 'font-weight="800" font-style="italic"', '#d9481c')}`,
  ),
  'rewards/packetHead.png': banner(
    '旧衣红包',
    '称重后打开本页，自动存入奖励金',
    'red-envelope',
    '#ffc4b5',
  ),
  'rewards/renewalHead.png': banner('旧衣换新', '重量达标，新品到家', 'wrapped-gift', '#cfe6fb'),
  'rewards/orderHead.png': {
    ...banner('一次回收，多份权益', '', '', '#dff2e4'),
    size: [750, 130],
  },
  'ad/hearts.png': banner('用爱心帮助更多人', '看看它们能做什么', 'red-heart', '#ffdde3'),
  'ad/nextPickup.png': banner('衣柜还有旧衣吗', '再约一次，免费上门', 't-shirt', '#ffe9c9'),
  'ad/signIn.png': banner('每天签到', '连签7天拆盲盒', 'calendar', '#e3e0fb'),
  'rewards/coins.png': { kind: 'tile', subject: 'coin', colour: '#fff0cf' },
}
