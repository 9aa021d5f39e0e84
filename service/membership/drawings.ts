/*
 * Builds the table from picture path to drawing for the membership pages. Levels, benefits and
 * daily tasks are drawn from the same tables that the endpoints use, so a new row there brings its
 * picture along; fixed tiles, banners and page heads are listed by hand. The values are either
 * finished SVG text or a description with a kind, a subject and a colour. All of it is built once,
 * when the module loads.
 */
import { type Drawings, icon } from '../core/drawing'
import { place, svg, write } from '../core/svg'
import { dailyTasks } from './tasks'
import { memberBenefits, memberLevels } from './table'

const folder = 'image/ali/pagesvip'
/**
 * With this the x of a text is its centre: 70 in the rings of width 140, 60 in the credit tiles of
 * width 120.
 */
const middle = 'text-anchor="middle"'

/**
 * Keyed by the type of a benefit. Each type in memberBenefits needs an entry here, or draw is
 * handed undefined as its subject.
 */
const subjects: Record<string, string> = {
  birthday: 'birthday-cake',
  cash: 'money-with-wings',
  gift: 'wrapped-gift',
  zero: 'slot-machine',
  highworth: 'four-leaf-clover',
  coupon: 'ticket',
  medal: 'sports-medal',
  goods: 'shopping-bags',
  cashreview: 'high-voltage',
}

/** A benefit's icon on a dark disc, and the same without its light. */
function draw(subject: string): [bright: string, dark: string] {
  // The opacity applies to the golden rim and the picture, while the dark disc behind them stays
  // solid. That way the unlit icon keeps its shape on a light page.
  const disc = (opacity: number) =>
    svg(
      120,
      120,
      `<circle cx="60" cy="60" r="58" fill="#3a3527"/><circle cx="60" cy="60" r="57" fill="none" stroke="#e9c98a" stroke-opacity="${opacity}" stroke-width="2"/><g opacity="${opacity}">${place(subject, 28, 28, 64)}</g>`,
    )
  return [disc(1), disc(0.3)]
}

/** A level's card: metal in its colour, with its number and a crown. */
function drawCard(vip: number, name: string, colour: string): string {
  // SVG paints in order: first the level's colour, then the gradient "m" that gives the shine,
  // then the pale circle, the texts and the crown. Moving the coloured rectangle down would cover
  // the rest.
  return svg(
    620,
    320,
    `<defs><linearGradient id="m" x2="1" y2="1"><stop stop-color="#fff" stop-opacity=".55"/><stop offset=".5" stop-color="#fff" stop-opacity=".12"/><stop offset="1" stop-color="#000" stop-opacity=".25"/></linearGradient></defs>
    <rect width="620" height="320" rx="32" fill="${colour}"/><rect width="620" height="320" rx="32" fill="url(#m)"/>
    <circle cx="540" cy="70" r="170" fill="#fff" opacity=".1"/>
    ${write(`V${vip}`, 36, 92, 72, 'font-weight="800" font-style="italic"', '#fff')}
    ${write(name, 150, 86, 34, 'font-weight="600"', '#fff')}
    ${place('crown', 470, 30, 110)}`,
  )
}

/** What a score is worth, as a ring that closes. */
function drawScore(subject: string, score: number): string {
  // The circumference of the ring, about 326.7, so 52 has to match the r of both circles. A score
  // of 30 gives a dash of about 98, followed by a gap as long as the whole ring, which keeps a
  // second dash from showing. The rotation by -90 degrees starts the arc at the top instead of at
  // the right.
  const length = 2 * Math.PI * 52
  return svg(
    140,
    140,
    `<circle cx="70" cy="70" r="52" fill="#fff" stroke="#f0e6d2" stroke-width="12"/>
    <circle cx="70" cy="70" r="52" fill="none" stroke="#d9a441" stroke-width="12" stroke-linecap="round" stroke-dasharray="${(length * score) / 100} ${length}" transform="rotate(-90 70 70)"/>
    ${place(subject, 46, 34, 48)}${write(String(score), 70, 102, 24, `${middle} font-weight="700"`)}`,
  )
}

/**
 * The scores 0, 10 and so on up to 100. The awards in baseScore are multiples of ten and add up to
 * a hundred for each part, so any sum of them has a picture; an award of 25 would ask for one that
 * isn't drawn.
 */
const scores = Array.from({ length: 11 }, (_, tens) => tens * 10)
const parts = { recycle: 't-shirt', message: 'bust-in-silhouette', reputation: 'shield' }

/**
 * Later spreads and entries replace earlier ones with the same path, so paths have to stay
 * distinct.
 */
export const drawings: Drawings = {
  ...Object.fromEntries(
    memberLevels.map(({ vip, name, colour }) => [
      `members/level${vip}.png`,
      drawCard(vip, name, colour),
    ]),
  ),
  ...Object.fromEntries(
    memberBenefits.flatMap(({ type }) => {
      // The table gives a benefit the icon path members/ plus its type, and the endpoints add .png
      // or _dark.png. The two keys below must keep to that pattern.
      const [bright, dark] = draw(subjects[type])
      return [
        [`members/${type}.png`, bright],
        [`members/${type}_dark.png`, dark],
      ]
    }),
  ),
  ...Object.fromEntries(
    dailyTasks.map(({ subject }) => [`members/task-${subject}.png`, icon(subject)]),
  ),
  ...Object.fromEntries(
    Object.entries(parts).flatMap(([name, subject]) =>
      scores.map((score) => [`${folder}/${name}_${score}.png`, drawScore(subject, score)]),
    ),
  ),
  'members/7201.png': { kind: 'tile', subject: 'clutch-bag', colour: '#f3ece2' },
  'members/7202.png': { kind: 'tile', subject: 'umbrella', colour: '#e5eefb' },
  'members/7203.png': { kind: 'tile', subject: 'thermos-jug', colour: '#e6f4ea' },
  'members/7204.png': { kind: 'tile', subject: 'luggage', colour: '#dfe3ee' },
  'ad/topUp.png': {
    kind: 'banner',
    subject: 'mobile-phone',
    words: '鹭鸟币抵话费',
    more: '最低0.1元充30元',
    colour: '#ffd9cf',
    size: [700, 200],
  },
  'ad/levels.png': {
    kind: 'banner',
    subject: 'crown',
    words: '会员权益升级',
    more: '看看您能用哪些',
    colour: '#f3dfb6',
    size: [700, 200],
  },
  'message/birthday.png': { kind: 'tile', subject: 'birthday-cake', colour: '#ffe3e6' },
  'members/video.png': { kind: 'tile', subject: 'clapper-board', colour: '#dff3d8' },
  'members/medalLit.png': icon('sports-medal'),
  'members/odds.png': icon('four-leaf-clover'),
  'members/clock.png': icon('hourglass-not-done'),
  'members/claimHead.png': svg(
    600,
    180,
    `<rect width="600" height="180" fill="#f3dfb6"/><circle cx="500" cy="60" r="130" fill="#fff" opacity=".4"/>
    ${write('会员专属礼品', 40, 106, 46, 'font-weight="800"', '#5b4317')}${place('wrapped-gift', 430, 30, 120)}`,
  ),
  'members/phoneHead.png': svg(
    750,
    260,
    `<rect width="750" height="260" fill="#ffb9a8"/><circle cx="620" cy="90" r="180" fill="#fff" opacity=".3"/>
    ${write('鹭鸟币抵话费', 44, 124, 56, 'font-weight="800"')}${write('最低0.1元，24小时内到账', 44, 178, 28)}${place('mobile-phone', 540, 50, 150)}`,
  ),
  'members/videoHead.png': svg(
    750,
    260,
    `<rect width="750" height="260" fill="#c6e8b8"/><circle cx="620" cy="90" r="180" fill="#fff" opacity=".3"/>
    ${write('鹭鸟币抵会员', 44, 124, 56, 'font-weight="800"')}${write('好剧看不停', 44, 178, 28)}${place('clapper-board', 540, 50, 150)}`,
  ),
  ...Object.fromEntries(
    [30, 50, 100].map((yuan) => [
      `members/credit${yuan}.png`,
      svg(
        120,
        120,
        `<rect width="120" height="120" rx="24" fill="#ffe3e6"/>${write(String(yuan), 60, 70, 44, `${middle} font-weight="800"`, '#d42c40')}${write('元话费', 60, 98, 20, middle, '#d42c40')}`,
      ),
    ]),
  ),
}
