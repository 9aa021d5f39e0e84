/*
 * Maps picture paths to their drawings for the customer-service centre and the achievements.
 * Larger artwork is written here as SVG text with its own size, while simple pictures name a
 * subject and leave the rest to icon. The whole map is built once, when the module loads. It can
 * call corner, which stands below it, because function declarations are hoisted; a const arrow
 * function in that place would throw.
 */
import { type Drawings, icon } from '../core/drawing'
import { place, svg, write } from '../core/svg'

/**
 * Begins the keys of the customer-service pictures. The keys are the paths by which pictures are
 * found, so a change here moves the whole group at once, and whoever asks for the old paths has to
 * change with it.
 */
const question = 'image/ali/question'
/**
 * Begins the keys of the achievement pictures in the same way. Two keys that come out equal would
 * not clash: the later entry would silently replace the earlier.
 */
const achievements = 'image/ali/achievements/new'

/** The customer-service centre and the achievements. */
export const drawings: Drawings = {
  [`${question}/top_bg.png`]: svg(
    750,
    260,
    `<defs><linearGradient id="ground" x2="1" y2="1"><stop stop-color="#ffe1dc"/><stop offset="1" stop-color="#ffc9c0"/></linearGradient></defs>
    <rect width="750" height="260" fill="url(#ground)"/>
    <circle cx="640" cy="40" r="170" fill="#fff" opacity=".3"/>
    <circle cx="60" cy="270" r="110" fill="#fff" opacity=".3"/>
    ${place('speech-balloon', 455, 30, 90)}${place('headphone', 535, 44, 150)}`,
  ),
  [`${question}/top_txt_new.png`]: svg(
    420,
    120,
    write('有什么可以帮您？', 0, 48, 46, 'font-weight="700"', '#8a2433') +
      write('常见问题都在这里，也可以直接找我们', 0, 98, 23, '', '#8a4a50'),
  ),
  [`${question}/tab1.png`]: icon('light-bulb'),
  [`${question}/tab2.png`]: icon('t-shirt'),
  [`${question}/tab3.png`]: icon('delivery-truck'),
  [`${question}/tab4.png`]: icon('shopping-bags'),
  [`${question}/empty.png`]: icon('empty-nest'),
  [`${question}/advice.png`]: svg(
    112,
    140,
    `<rect x="4" y="4" width="104" height="132" rx="28" fill="#fff" stroke="#ffd0c8" stroke-width="3"/>
    ${place('memo', 26, 18, 60)}
    ${write('投诉', 56, 100, 22, 'text-anchor="middle" font-weight="700"', '#e0364b')}
    ${write('与建议', 56, 124, 20, 'text-anchor="middle" font-weight="700"', '#e0364b')}`,
  ),

  [`${achievements}/head_light.png`]: svg(
    750,
    88,
    `<defs><linearGradient id="beam" x2="0" y2="1"><stop stop-color="#8f7bff" stop-opacity=".5"/><stop offset="1" stop-color="#8f7bff" stop-opacity="0"/></linearGradient></defs>
    <path d="M150 0h60l90 88H90zM540 0h60l60 88H450z" fill="url(#beam)"/>`,
  ),
  [`${achievements}/model_stage.png`]: svg(
    750,
    170,
    `<defs><linearGradient id="top" x2="0" y2="1"><stop stop-color="#6a58d6"/><stop offset="1" stop-color="#2c2466"/></linearGradient></defs>
    <ellipse cx="375" cy="110" rx="300" ry="52" fill="#1c1748"/>
    <ellipse cx="375" cy="92" rx="300" ry="52" fill="#3a3090"/>
    <ellipse cx="375" cy="62" rx="210" ry="36" fill="#1c1748"/>
    <ellipse cx="375" cy="48" rx="210" ry="36" fill="url(#top)"/>
    <ellipse cx="375" cy="46" rx="150" ry="22" fill="#ffe3a1" opacity=".35"/>`,
  ),
  [`${achievements}/line.png`]: svg(
    120,
    8,
    `<defs><linearGradient id="fade"><stop stop-color="#ffe3a1" stop-opacity="0"/><stop offset="1" stop-color="#ffe3a1"/></linearGradient></defs>
    <rect y="3" width="110" height="2" fill="url(#fade)"/><path d="M112 4l4-4 4 4-4 4z" fill="#ffe3a1"/>`,
  ),
  [`${achievements}/book.png`]: svg(
    700,
    40,
    `<path d="M20 0h660l20 16H0z" fill="#6a58d6"/><path d="M0 16h700v14a10 10 0 0 1-10 10H10a10 10 0 0 1-10-10z" fill="#3a3090"/>`,
  ),
  [`${achievements}/not_get_zs.png`]: icon('scroll'),
  [`${achievements}/task.png`]: icon('bullseye'),
  [`${achievements}/star.png`]: icon('glowing-star'),
  [`${achievements}/clock.png`]: icon('alarm-clock'),
  [`${achievements}/tab_medal.png`]: icon('sports-medal'),
  [`${achievements}/tab_certificate.png`]: icon('scroll'),
  [`${achievements}/jb-jiniang.png`]: corner('纪念', '#7040d8'),
  [`${achievements}/jb-xianding.png`]: corner('限定', '#d8488c'),
  [`${achievements}/jb-xianshi.png`]: corner('限时', '#e8642e'),
}

/** The mark on the corner of a special medal. */
function corner(words: string, colour: string): string {
  // Centred by its anchor at x 32, half of the width of 64. Two Chinese characters at size 20 take
  // about 40 and fit; four would take about 80 and be cut off, as nothing here shrinks the text.
  const text = write(words, 32, 25, 20, 'text-anchor="middle" font-weight="700"', '#fff')
  // The outline rounds three corners by 10 and leaves the lower left one square. Across the top,
  // 10 + 44 + 10 makes the 64 of the width, and down the side 10 + 16 + 10 the 36 of the height,
  // so a new size needs new path numbers too.
  return svg(
    64,
    36,
    `<path d="M0 10a10 10 0 0 1 10-10h44a10 10 0 0 1 10 10v16a10 10 0 0 1-10 10H0z" fill="${colour}"/>${text}`,
  )
}
