/*
 * Builds the pictures for handing in appliances as SVG texts, keyed by the path under which each
 * is asked for. Every shape is drawn twice, grey and coloured, and a head and a strip of four
 * steps complete the set. All of it is worked out once, when the module loads.
 */
import type { Drawings } from '../../core/drawing'
import { place, svg, write } from '../../core/svg'

const folder = 'image/ali/appliances'
const middle = 'text-anchor="middle"'

/** An appliance in grey lines, or in colour once it is chosen. */
function draw(shape: string): [plain: string, chosen: string] {
  // The shapes name no fill or stroke of their own, so they take both from this group.
  const frame = (line: string, ground: string) =>
    svg(
      96,
      96,
      `<g fill="${ground}" stroke="${line}" stroke-width="4" stroke-linejoin="round" stroke-linecap="round">${shape}</g>`,
    )
  return [frame('#8a827f', '#fff'), frame('#e0364b', '#ffecee')]
}

/**
 * Each key becomes part of two file names, so renaming one changes the paths. Coordinates must fit
 * the square of 96.
 */
const shapes = {
  bingxiang:
    '<rect x="26" y="8" width="44" height="80" rx="8"/><path d="M26 38h44M34 22v8M34 48v14"/>',
  caidian: '<rect x="8" y="18" width="80" height="50" rx="6"/><path d="M34 82h28M48 68v14"/>',
  kongtiao:
    '<rect x="8" y="22" width="80" height="32" rx="8"/><path d="M18 44h60M30 64v10M48 64v14M66 64v10"/>',
  xiyiji:
    '<rect x="18" y="8" width="60" height="80" rx="8"/><circle cx="48" cy="54" r="18"/><path d="M28 20h10M66 20h2"/>',
}

/**
 * A step's place in the list sets its place in the strip: the first is centred at 750 * 0.5 / 4 =
 * 93.75, the next at 281.25, with an arrow from 181.75 between them. The 4 and the 3 in that
 * drawing go with the length of this list.
 */
const steps: [string, string][] = [
  ['clipboard', '选择估价'],
  ['calendar', '预约时间'],
  ['delivery-truck', '上门搬运'],
  ['money-bag', '当面结算'],
]

/** What the handing in of appliances shows. */
export const applianceDrawings: Drawings = {
  ...Object.fromEntries(
    Object.entries(shapes).flatMap(([name, shape]) => {
      // `bingxiang` gives `bingxiang_hui.png` in grey and `bingxiang_ac.png` in colour.
      const [plain, chosen] = draw(shape)
      return [
        [`${folder}/${name}_hui.png`, plain],
        [`${folder}/${name}_ac.png`, chosen],
      ]
    }),
  ),
  [`${folder}/head.png`]: svg(
    750,
    300,
    `<rect width="750" height="300" fill="#ff404f"/><circle cx="610" cy="150" r="200" fill="#fff" opacity=".14"/>
    ${write('旧家电换现金', 44, 130, 58, 'font-weight="800"', '#fff')}
    ${write('免费拆、免费搬，当面结算', 44, 190, 28, '', '#ffe8ea')}
    ${place('television', 520, 66, 170)}`,
  ),
  [`${folder}/steps.png`]: svg(
    750,
    180,
    `<rect width="750" height="180" fill="#fff"/>${steps
      .map(([subject, name], index) => {
        const centre = 750 * ((index + 0.5) / 4)
        const arrow = `<path d="M${centre + 88} 66l10 10-10 10" fill="none" stroke="#c9bdb9" stroke-width="4"/>`
        return `${place(subject, centre - 34, 36, 68)}${write(name, centre, 146, 26, middle)}${index < 3 ? arrow : ''}`
      })
      .join('')}`,
  ),
}
