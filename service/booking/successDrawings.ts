import { type Drawings, icon } from '../core/drawing'
import { place, svg, write } from '../core/svg'

/** A coupon's ground: the words of the page stand on its left. */
const couponGround = svg(
  750,
  400,
  `<defs><linearGradient id="g" x2="0" y2="1"><stop stop-color="#ffd9d4"/><stop offset="1" stop-color="#fff"/></linearGradient></defs>
  <rect width="750" height="400" fill="url(#g)"/>
  <g transform="translate(452 96) rotate(-8 130 70)">
    <path d="M16 0h228a16 16 0 0 1 16 16v34a20 20 0 0 0 0 40v34a16 16 0 0 1-16 16H16a16 16 0 0 1-16-16V90a20 20 0 0 0 0-40V16A16 16 0 0 1 16 0Z" fill="#f5506a"/>
    <path d="M176 14v112" stroke="#fff" stroke-width="3" stroke-dasharray="8 8" opacity=".7"/>
    ${write('¥3', 30, 96, 76, 'font-weight="800"', '#fff')}
    ${place('wrapped-gift', 186, 38, 60)}
  </g>`,
)

/** A word of encouragement that points down at a button. */
const tip = svg(
  188,
  56,
  `<path d="M22 2h144a20 20 0 0 1 0 40h-24l-10 12-10-12H22a20 20 0 0 1 0-40Z" fill="#ffe28a"/>
  ${write('邀友得现金', 94, 31, 26, 'text-anchor="middle" font-weight="700"', '#8a3b12')}`,
)

/** The page that follows a booking. */
export const successDrawings: Drawings = {
  'image/ali/qr/new/qr_head_right.png': svg(
    260,
    220,
    `${place('delivery-truck', 20, 20, 190)}${place('check-mark-button', 116, 62, 58)}`,
  ),
  'image/ali/hhrCenter/hhrqr_tip.png': tip,
  'image/ali/fugou/next_bg.png': couponGround,
  'image/ali/fugou/calendar.png': icon('calendar'),
  'image/ali/star/new/cooperate_zs.png': icon('scroll'),
  'ad/mall.png': svg(
    600,
    720,
    `<rect width="600" height="720" fill="#ffe4d3"/>
    <circle cx="510" cy="90" r="150" fill="#fff" opacity=".4"/><circle cx="40" cy="420" r="130" fill="#fff" opacity=".35"/>
    ${write('谢谢您！', 300, 120, 64, 'text-anchor="middle" font-weight="800"')}
    ${write('又一份旧物，有了新的去处', 300, 174, 30, 'text-anchor="middle" opacity=".8"')}
    ${place('shopping-bags', 160, 220, 280)}${place('coin', 90, 250, 84)}${place('coin', 440, 400, 64)}
    <rect x="110" y="576" width="380" height="88" rx="44" fill="#f5506a"/>
    ${write('用鹭鸟币换份好礼', 300, 632, 34, 'text-anchor="middle" font-weight="700"', '#fff')}`,
  ),
  'ad/renewals.png': {
    kind: 'banner',
    subject: 'wrapped-gift',
    words: '旧衣还能换更多',
    more: '看看这期的新品',
    colour: '#e4f3e8',
    size: [700, 200],
  },
}
