/*
 * Supplies the building blocks for drawn scenes, each a function that returns a piece of SVG
 * without the outer element. Nothing is shared between calls, so a scene is simply the pieces
 * joined, with later ones covering earlier ones. Backdrops fill the full width of 600, while
 * single things take a position and a size. Things that stand draw their shadow first, to have it
 * beneath them, and take y as the ground, so they can be lined up on a floor whatever their size.
 */
import { place } from '../core/svg'

/** What the drawn photos of the community are made of. All are 600 wide. */

export const shadow = (x: number, y: number, width: number) =>
  `<ellipse cx="${x}" cy="${y}" rx="${width / 2}" ry="${width / 14}" fill="#2b1d14" opacity=".16"/>`

/** An illustration that stands on the ground at `y`. */
export const stand = (subject: string, x: number, y: number, side: number) =>
  shadow(x + side / 2, y - side * 0.03, side * 0.8) + place(subject, x, y - side, side)

/** A wall with a floor of boards, in the light of a window. */
export function room(height: number, wall: string, floor: string, edge = height * 0.68): string {
  // Floor boards seen in perspective: each line starts at the wall and ends 1.7 times as far from
  // the middle at 300. The one at 70 runs out to -91, the one at 530 to 691, both cut off by the
  // picture's edge.
  const boards = [70, 210, 390, 530].map((x) => `M${x} ${edge}L${300 + (x - 300) * 1.7} ${height}`)
  // The floor must follow the wall and the patch of light, as it covers the wall's lower part. It
  // is `height` tall from `edge` down, so it reaches past the bottom, where the picture cuts it
  // off. The skirting board takes the 16 above `edge`.
  return `<path fill="${wall}" d="M0 0h600v${height}H0z"/>
    <path d="M380 0h160L300 ${edge}H90z" fill="#fff" opacity=".2"/>
    <path fill="${floor}" d="M0 ${edge}h600v${height}H0z"/>
    <path fill="#fff" opacity=".55" d="M0 ${edge - 16}h600v16H0z"/>
    <path d="${boards.join('')}" stroke="#2b1d14" stroke-width="2" opacity=".1" fill="none"/>`
}

/**
 * Here x and y are the upper left corner of the glass, not the ground; frame and sill reach a
 * little beyond the given size.
 */
export function windowAt(x: number, y: number, width: number, height: number): string {
  // Moved to (x, y), so all that follows counts from 0 and scales with the size: a width of 200
  // puts the sun at 148 with a radius of 20. The frame comes after the view to cover its edges,
  // and the sill sticks out by 14 on either side.
  return `<g transform="translate(${x} ${y})">
    <path fill="#bfe3f7" d="M0 0h${width}v${height}H0z"/>
    <circle cx="${width * 0.74}" cy="${height * 0.26}" r="${width * 0.1}" fill="#fff3c2"/>
    <path fill="#a8d5a2" d="M0 ${height * 0.74}q${width * 0.3}-${height * 0.2} ${width * 0.6} 0t${width * 0.4}-${height * 0.04}V${height}H0z"/>
    <path d="M0 0h${width}v${height}H0zM${width / 2} 0v${height}M0 ${height * 0.45}h${width}" fill="none" stroke="#fff" stroke-width="12"/>
    <path fill="#fff" d="M-14 ${height}h${width + 28}v14h-${width + 28}z"/>
  </g>`
}

/** A sack of clothes, tied up and ready for the courier. */
export function bag(x: number, y: number, side: number, colour = '#e8c796'): string {
  // The sack is drawn 100 wide and 110 high, then scaled to `side`. Moving it up by 1.1 times
  // `side` puts its bottom on y: with y 730 and side 200 it starts at 510 and ends at 510 + 220. A
  // change to the outline must keep the bottom at 110, or the sack floats or sinks.
  return `${shadow(x + side / 2, y, side)}<g transform="translate(${x} ${y - side * 1.1}) scale(${side / 100})">
    <path fill="${colour}" d="M34 26C14 40 2 74 6 98c1 8 8 12 18 12h54c11 0 17-5 18-13 3-24-10-56-29-71z"/>
    <path fill="#2b1d14" opacity=".09" d="M67 26c19 15 32 47 29 71-1 8-7 13-18 13H62c18-18 20-54 5-84z"/>
    <path fill="${colour}" d="M34 25C28 16 26 8 31 3c8 4 12-2 19-2 6 0 12 5 20 1 4 6 2 15-4 23z"/>
    <path d="M33 26q17 7 34-1" fill="none" stroke="#c0563f" stroke-width="5" stroke-linecap="round"/>
    <g transform="translate(33 56) scale(.34)" fill="#fff" opacity=".9"><path d="M34 14c4 10 28 10 32 0l26 14-11 24-13-5v43H32V47l-13 5L8 28Z"/></g>
  </g>`
}

/** Folded clothes on top of each other, from the ground upwards. */
export function pile(x: number, y: number, width: number, ...colours: string[]): string {
  // Thickness follows the width, so the height of a pile depends on the number of colours: five
  // layers at width 200 are 170 high.
  const thick = width * 0.17
  const layers = colours.map((colour, index) => {
    // The first colour lies at the bottom. With y 500 and width 100 the tops are at 483, 466 and
    // 449.
    const top = y - (index + 1) * thick
    // Makes the edges uneven: at width 100 the insets are 0, 2 and 4, and the fourth layer starts
    // again at 0. Taking the inset off twice below keeps each layer centred.
    const inset = (index % 3) * width * 0.02
    return `<rect x="${x + inset}" y="${top}" width="${width - inset * 2}" height="${thick}" rx="${thick * 0.45}" fill="${colour}"/>
      <path d="M${x + inset + thick * 0.4} ${top + thick * 0.62}h${width * 0.66}" stroke="#fff" stroke-width="${thick * 0.09}" opacity=".5" stroke-linecap="round"/>`
  })
  // The shadow is a tenth wider than the clothes, so that it shows at both sides.
  return shadow(x + width / 2, y, width * 1.1) + layers.join('')
}

/** Shirts on hangers, `gap` apart. */
export function rail(x: number, y: number, gap: number, ...colours: string[]): string {
  // A shirt reaches from 10 to 90 in its own units, which is 100 wide after scaling by 1.25. With
  // a smaller `gap` the shirts overlap, and the later colour hangs in front.
  const shirts = colours.map(
    (colour, index) => `<g transform="translate(${x + 20 + index * gap} ${y}) scale(1.25)">
      <path d="M50 0q8 0 6 7-6 4-6 10M22 26l28-10 28 10" fill="none" stroke="#8d7b70" stroke-width="3"/>
      <path fill="${colour}" d="M34 18c4 8 28 8 32 0l24 13-9 24-11-4v57H30V51l-11 4-9-24Z"/>
      <path fill="#2b1d14" opacity=".08" d="M58 23q5-1 8-5l24 13-9 24-11-4v57H58z"/></g>`,
  )
  // The extra 80 leaves room for the last shirt: four at a gap of 84 need a rail of 416, and the
  // last one ends about 385 from its left end. The rail is drawn first, so the hooks lie over it.
  return `<rect x="${x}" y="${y - 4}" width="${colours.length * gap + 80}" height="10" rx="5" fill="#b79a83"/>${shirts.join('')}`
}

/** A shopping bag that somebody has sewn from flowered cloth. */
export function tote(x: number, y: number, side: number, ground: string, flower: string): string {
  // Centres of the flowers in the bag's own units, where the cloth reaches from 36 to 120
  // downwards. They are fixed, so all totes share one pattern and differ in colour and size.
  const flowers = [
    [24, 52],
    [52, 66],
    [78, 50],
    [36, 86],
    [66, 94],
    [18, 106],
    [86, 80],
  ].map(
    ([left, top]) =>
      `<g fill="${flower}"><circle cx="${left - 4}" cy="${top}" r="4.4"/><circle cx="${left + 4}" cy="${top}" r="4.4"/><circle cx="${left}" cy="${top - 4}" r="4.4"/><circle cx="${left}" cy="${top + 4}" r="4.4"/></g><circle cx="${left}" cy="${top}" r="2.6" fill="#ffe28a"/>`,
  )
  // Drawn 100 wide and 120 high, hence 1.2 times `side` to bring the bottom to y. The handles come
  // before the cloth, which hides their ends.
  return `${shadow(x + side / 2, y, side)}<g transform="translate(${x} ${y - side * 1.2}) scale(${side / 100})">
    <path d="M28 42C28-4 72-4 72 42" fill="none" stroke="#4d8678" stroke-width="7"/>
    <path fill="${ground}" d="M6 36h88l6 76a8 8 0 0 1-8 8H8a8 8 0 0 1-8-8z"/>${flowers.join('')}
    <path d="M7 44h86" stroke="#fff" stroke-width="2" stroke-dasharray="5 4"/>
  </g>`
}

/** A table top seen from in front. */
export const table = (height: number, edge: number, colour: string) =>
  `<path fill="${colour}" d="M0 ${edge}h600v${height}H0z"/><path fill="#fff" opacity=".3" d="M0 ${edge}h600v10H0z"/>`

export function outdoors(height: number, sky = '#bfe6fa', grass = '#9fd08f'): string {
  // The hills begin at six tenths of the height and the grass 30 lower: at height 500 that is 300
  // and 330 at the left edge.
  const edge = height * 0.6
  // Painted from far to near: sky, sun, clouds, hills, grass. Sun and clouds have fixed places
  // near the top, so only the land moves with the height.
  return `<path fill="${sky}" d="M0 0h600v${height}H0z"/><circle cx="480" cy="90" r="42" fill="#fff3c2"/>
    <g fill="#fff" opacity=".85"><ellipse cx="140" cy="90" rx="66" ry="20"/><ellipse cx="176" cy="74" rx="40" ry="22"/></g>
    <path fill="#7fbf86" d="M0 ${edge}q130-90 290-20t310-30v${height}H0z"/>
    <path fill="${grass}" d="M0 ${edge + 30}q300-50 600 0v${height}H0z"/>`
}

/**
 * The board's upper edge is at y, so a pile given the same y rests on it. The dark line under the
 * board, 14 lower, is its shadow.
 */
export const shelf = (x: number, y: number, width: number) =>
  `<rect x="${x}" y="${y}" width="${width}" height="14" rx="4" fill="#c79f78"/><path d="M${x} ${y + 14}h${width}" stroke="#2b1d14" stroke-width="4" opacity=".12"/>`

/** A cardboard box with a word on it. */
export const box = (x: number, y: number, width: number, height: number) =>
  `${shadow(x + width / 2, y, width * 1.1)}<path fill="#d9a76c" d="M${x} ${y - height}h${width}v${height}h-${width}z"/><path fill="#c08d54" d="M${x} ${y - height}l${width * 0.12}-${height * 0.2}h${width * 0.76}l${width * 0.12} ${height * 0.2}z"/><path fill="#f0d3a8" d="M${x + width * 0.42} ${y - height}h${width * 0.16}v${height * 0.34}h-${width * 0.16}z"/>`
