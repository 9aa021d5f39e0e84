/*
 * Builds the pictures for selling phones, as a map from file path to drawing. Each model of the
 * catalogue gets a phone in its brand's colour, so a new model needs no change here. The page's
 * icons, the strips that explain both ways of selling and the banners are listed by hand.
 */
import { type Drawings, icon } from '../../core/drawing'
import { place, svg, write } from '../../core/svg'
import { brands, models } from './catalogue'

const middle = 'text-anchor="middle"'
/**
 * Holds the page's own pictures; those of the models lie under phones/ instead.
 */
const folder = 'image/ali/mobileyuyue'

/** A phone from behind, in its brand's colour. */
function drawPhone(colour: string): string {
  // The body is 108 wide and starts at 66, which leaves 66 on the other side of the 240 too. The
  // panel and the camera block are partly see-through, so the brand's colour tints them and one
  // drawing serves all brands.
  return svg(
    240,
    240,
    `<rect x="66" y="14" width="108" height="212" rx="20" fill="${colour}"/>
    <rect x="71" y="19" width="98" height="202" rx="16" fill="#fff" opacity=".14"/>
    <rect x="78" y="26" width="50" height="50" rx="14" fill="#2b262555"/>
    <g fill="#1d1a1a" stroke="#ffffff90" stroke-width="2"><circle cx="92" cy="40" r="8"/><circle cx="114" cy="40" r="8"/><circle cx="92" cy="62" r="8"/></g>
    <circle cx="114" cy="62" r="4" fill="#fff8d8"/>`,
  )
}

/** The steps of one way, from left to right. */
function drawSteps(steps: [subject: string, name: string][], colour: string): string {
  // The steps share the strip evenly: four get 175.5 each, five get 140.4.
  const width = 702 / steps.length
  // Each step is centred in its share. Of four, the first has its middle at 87.75, so its 72 wide
  // picture starts at 51.75. The arrow ends at the left edge of a share, at 175.5 for the second
  // step, and the first has none because nothing comes before it.
  const parts = steps.map(
    ([subject, name], index) =>
      place(subject, width * (index + 0.5) - 36, 64, 72) +
      write(name, width * (index + 0.5), 180, 26, middle) +
      (index
        ? `<path d="M${width * index - 12} 94l12 8-12 8" fill="none" stroke="#c9bdb9" stroke-width="4"/>`
        : ''),
  )
  // The background has to come first, since SVG paints later elements over earlier ones.
  return svg(702, 260, `<rect width="702" height="260" fill="${colour}"/>${parts.join('')}`)
}

/** What the selling of phones shows. */
export const phoneDrawings: Drawings = {
  ...Object.fromEntries(
    models.map(({ id, brand }) => {
      // The brand is always found, as the models are made from this same list of brands.
      const { colour } = brands.find((one) => one.id === brand)!
      // Has to stay the same path as the one pictureOf hands out in the endpoints.
      return [`phones/${id}.png`, drawPhone(colour)]
    }),
  ),
  ...Object.fromEntries(
    Object.entries({
      mobile1: 'magnifying-glass-tilted-left',
      mobile2: 'house',
      mobile3: 'clipboard',
      mobile4: 'money-bag',
      mobile5: 'mobile-phone',
    }).map(([name, subject]) => [`${folder}/${name}.png`, icon(subject)]),
  ),
  ...Object.fromEntries(
    Object.entries({ iphone: 100001, sanxing: 100002, huawei: 100006, xiaomi: 100003 }).map(
      ([name, id]) => [
        `${folder}/${name}.png`,
        drawPhone(brands.find((one) => one.id === id)!.colour),
      ],
    ),
  ),
  [`${folder}/more.png`]: icon('plus'),
  [`${folder}/door.png`]: drawSteps(
    [
      ['mobile-phone', '线上下单'],
      ['bust-in-silhouette', '工程师上门'],
      ['magnifying-glass-tilted-left', '当面质检'],
      ['money-with-wings', '现场拿钱'],
    ],
    '#fff6f2',
  ),
  [`${folder}/sf.png`]: drawSteps(
    [
      ['mobile-phone', '线上下单'],
      ['delivery-truck', '顺丰取货'],
      ['magnifying-glass-tilted-left', '平台质检'],
      ['handshake', '确认价格'],
      ['money-with-wings', '极速收款'],
    ],
    '#f2f7ff',
  ),
  [`${folder}/promise.png`]: svg(
    702,
    150,
    [
      ['package', '寄件包邮'],
      ['calendar', '七天保价'],
      ['shield', '物损保障'],
      ['stopwatch', '高效质检'],
    ]
      .map(
        ([subject, name], index) =>
          place(subject, 60 + index * 176, 20, 56) + write(name, 88 + index * 176, 116, 26, middle),
      )
      .join(''),
  ),
  [`${folder}/alipay.png`]: { kind: 'title', words: '支付宝', colour: '#1677ff' },
  [`${folder}/footer.png`]: {
    kind: 'banner',
    subject: 'seedling',
    words: '旧手机，别放抽屉里',
    more: '资料清除有保障，材料循环再利用',
    colour: '#e6f5ea',
    size: [750, 180],
  },
  'ad/clothes.png': {
    kind: 'banner',
    subject: 't-shirt',
    words: '旧衣服也能上门收',
    more: '和手机一起清出来，换鹭鸟币或现金',
    colour: '#ffe4df',
  },
  'image/jiluempty.png': icon('mobile-phone-off'),
}
