/*
 * Supplies shared pictures by path, some as finished SVG texts and others as Drawing descriptions
 * that are still to be drawn. The texts are composed once, when the module loads, from the helpers
 * in svg; caret, questionNumbers and drawLaunch only feed the `app` table.
 */
import type { Drawings } from './drawing'
import { place, svg, write } from './svg'

/**
 * The line's direction makes the arrow: 'm8 20 8-8 8 8' runs from (8,20) up to (16,12) and down to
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
  // shares may cut it to a square
  'ad/share.jpg': svg(
    750,
    600,
    `<path fill="#ffe3dc" d="M0 0h750v600H0z"/>${place('t-shirt', 235, 90, 280)}
    ${write('旧衣服，别扔', 375, 480, 72, 'text-anchor="middle" font-weight="700"')}`,
  ),
  'ad/launch.png': drawLaunch(),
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
 * Paths count from 1 while the index counts from 0: index 0 gives q1.png with keycap-1, index 9
 * gives q10.png with keycap-10.
 */
function questionNumbers(): Drawings {
  return Object.fromEntries(
    Array.from({ length: 10 }, (_, index) => [
      `image/kvt/orderInfo/q${index + 1}.png`,
      { kind: 'icon', subject: `keycap-${index + 1}` },
    ]),
  )
}

/** The launch advertisement. It fills phones of any height, so its edges hold nothing that counts. */
function drawLaunch(): string {
  // Centres words on their x, so 375 is the middle of the 750 wide picture; the button, 300 wide
  // from 225, has the same middle.
  const middle = 'text-anchor="middle"'
  return svg(
    750,
    1624,
    `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#ff8a85"/><stop offset="1" stop-color="#ffe0c9"/></linearGradient>
    <path fill="url(#sky)" d="M0 0h750v1624H0z"/>
    <circle cx="375" cy="800" r="290" fill="#fff" opacity=".35"/>
    <circle cx="375" cy="800" r="220" fill="#fff" opacity=".5"/>
    <path fill="#fff6ee" d="M0 1260c180-80 560-80 750 0v364H0z"/>
    ${write('旧衣有新去处', 375, 360, 88, `${middle} font-weight="700"`, '#fff')}
    ${write('装一袋，快递员免费上门取', 375, 440, 38, middle, '#fff')}
    ${place('coat', 235, 640, 280)}
    ${place('sparkles', 500, 560, 110)}
    ${place('red-heart', 140, 900, 100)}
    ${place('delivery-truck', 225, 1090, 300)}
    <rect x="225" y="1420" width="300" height="88" rx="44" fill="#ff6375"/>
    ${write('立即预约', 375, 1477, 38, `${middle} font-weight="700"`, '#fff')}`,
  )
}
