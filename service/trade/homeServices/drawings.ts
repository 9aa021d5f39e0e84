/*
 * Builds the pictures for the home services as SVG texts, keyed by the path under which each is
 * asked for. Categories and merchants come from the catalogue, so a new entry there gets its
 * picture here, with a ground colour chosen by its place in the list. The steps of an order are
 * drawn in pairs, lit and plain. Everything is worked out once, when the module loads.
 */
import { type Drawings, tile } from '../../core/drawing'
import { place, svg, write } from '../../core/svg'
import { merchants, serviceGroups } from './catalogue'

const folder = 'image/ali/HomeService'
const middle = 'text-anchor="middle"'
/** The ground of a title bar, which shows no more than its middle. */
const header = (subject: string) =>
  svg(
    750,
    200,
    `<rect width="750" height="200" fill="#ed4956"/><circle cx="660" cy="100" r="110" fill="#fff" opacity=".12"/><g opacity=".4">${place(subject, 628, 68, 64)}</g>`,
  )

/** A step of an order, in grey until it is reached. */
function step(subject: string): [lit: string, plain: string] {
  // The filter is part of both drawings but acts only where `look` refers to it; a saturation of 0
  // turns the picture grey.
  const draw = (colour: string, look: string) =>
    svg(
      96,
      96,
      `<circle cx="48" cy="48" r="48" fill="${colour}"/><filter id="plain"><feColorMatrix type="saturate" values="0"/></filter><g ${look}>${place(subject, 20, 20, 56)}</g>`,
    )
  // The order matters: callers take the lit drawing first and the plain one second.
  return [draw('#ffd3d6', ''), draw('#eae5e2', 'filter="url(#plain)" opacity=".45"')]
}

/**
 * Keys become file names, values name the picture inside the circle.
 */
const steps = {
  xiadan: 'memo',
  pipei: 'magnifying-glass-tilted-left',
  fuwu: 'broom',
  quxiao: 'cross-mark',
  jiekuan: 'money-bag',
  wancheng: 'check-mark-button',
}

/**
 * Seven colours serve seven categories and, from the start again, seven merchants: category 11 and
 * merchant 501 both get the first. A longer list in the catalogue needs more colours here, or its
 * last entries get `undefined`.
 */
const colours = ['#e2f3ea', '#dfeefc', '#fff0cf', '#f3e6fb', '#ffe3e6', '#ffe9d6', '#e6ecf5']

/** What the services for the home show. */
export const serviceDrawings: Drawings = {
  [`${folder}/index/header.jpg`]: header('house-with-garden'),
  [`${folder}/placeOrder/baojie.jpg`]: header('broom'),
  [`${folder}/placeOrder/jiaju.jpg`]: header('wrench'),
  [`${folder}/index/order.png`]: svg(
    702,
    140,
    `<rect width="702" height="140" rx="28" fill="#fff0cf"/>${place('memo', 40, 26, 88)}
    ${write('我的到家服务订单', 156, 66, 34, 'font-weight="700"')}${write('查看进度、联系商家、付款', 156, 108, 24, 'opacity=".7"')}`,
  ),
  ...Object.fromEntries(
    serviceGroups
      .flatMap(({ categories }) => categories)
      .map(({ id, subject }, index) => [`homeServices/${id}.png`, tile(subject, colours[index])]),
  ),
  ...Object.fromEntries(
    merchants.map(({ id, name }, index) => [
      `homeServices/merchant${id}.png`,
      svg(
        160,
        160,
        `<rect width="160" height="160" fill="${colours[index]}"/>${write(name.slice(0, 2), 80, 98, 52, `${middle} font-weight="700"`)}`,
      ),
    ]),
  ),
  ...Object.fromEntries(
    Object.entries(steps).flatMap(([name, subject]) => {
      // `xiadan` gives `xiadan_light.png` for a step that is reached and `xiadan.png` for one that
      // isn't.
      const [lit, plain] = step(subject)
      return [
        [`${folder}/orderShow/${name}_light.png`, lit],
        [`${folder}/orderShow/${name}.png`, plain],
      ]
    }),
  ),
}
