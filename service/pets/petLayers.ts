/*
 * Draws the pets as separate SVG layers that are stacked to make a whole animal, and the bowls and
 * tools beside them. Small functions turn colours, positions and a full or empty state into
 * markup, and parts gives each result its name. This happens once, on loading; the export only
 * turns names into picture paths. Positions agree across functions by their numbers alone, so
 * moving the head in body means moving eyes, tears and mouth too.
 */
import type { Drawings } from '../core/drawing'
import { place, svg } from '../core/svg'

/** The parts of the pets lie over each other: all are of one size. */
const layer = (shapes: string) => svg(400, 400, shapes)
/**
 * Things beside the pet have a smaller canvas of their own, so their coordinates don't match those
 * of the layers.
 */
const bowl = (shapes: string) => svg(130, 110, shapes)

/**
 * What sets a cat apart from a dog; the outlines of torso, head, tail and paws are common to both.
 */
interface Look {
  fur: string
  light: string
  dark: string
  /**
   * Markup, not a colour. It repeats its colours literally, so a new fur or dark doesn't reach the
   * ears.
   */
  ears: string
}

/**
 * The lower corners of the ears, such as 112,96 and 176,54, lie inside the head, which is drawn
 * later and hides them.
 */
const cat: Look = {
  fur: '#f6a94c',
  light: '#fff1dc',
  dark: '#d9822b',
  ears: '<path d="M112 96 104 12l72 42zM288 96l8-84-72 42z" fill="#f6a94c"/><path d="M122 78l-4-44 38 24zM278 78l4-44-38 24z" fill="#f9c7b4"/>',
}
/**
 * These ears hang at the sides: they reach out to about x 66, past the head's left edge at 200 -
 * 112 = 88.
 */
const dog: Look = {
  fur: '#c98f5c',
  light: '#fbead7',
  dark: '#8f5c33',
  ears: '<path d="M118 70q-66 10-52 112 36 14 58-52zM282 70q66 10 52 112-36 14-58-52z" fill="#8f5c33"/>',
}

/**
 * Without a mouth the muzzle stays bare, so that the mouthcry layer can lie there and no second
 * mouth shows through.
 */
function body({ fur, light, dark, ears }: Look, hasMouth: boolean): string {
  const mouth =
    '<path d="M180 186q10 14 20 0 10 14 20 0" fill="none" stroke="#5b3a1c" stroke-width="5" stroke-linecap="round"/>'
  // Later shapes cover earlier ones: torso, ears, head, then the face. With the ears after the
  // head, their bases would show on the forehead.
  return layer(
    `<ellipse cx="200" cy="296" rx="96" ry="92" fill="${fur}"/><ellipse cx="200" cy="318" rx="54" ry="62" fill="${light}"/>
    ${ears}<ellipse cx="200" cy="138" rx="112" ry="98" fill="${fur}"/>
    <path d="M200 44v34M176 50l6 28M224 50l-6 28" stroke="${dark}" stroke-width="9" stroke-linecap="round"/>
    <ellipse cx="200" cy="182" rx="50" ry="36" fill="${light}"/><ellipse cx="200" cy="168" rx="11" ry="8" fill="#5b3a1c"/>
    <circle cx="124" cy="172" r="15" fill="#f58f86" opacity=".5"/><circle cx="276" cy="172" r="15" fill="#f58f86" opacity=".5"/>${hasMouth ? mouth : ''}`,
  )
}

/**
 * Both eyes stand 48 from the middle at 200, but both glints shift by +6, as if lit from one side.
 * Without join(''), the template would print the array with a comma between the eyes.
 */
const eyes = layer(
  [152, 248]
    .map(
      (x) =>
        `<ellipse cx="${x}" cy="136" rx="17" ry="22" fill="#3a2a20"/><circle cx="${x + 6}" cy="128" r="6" fill="#fff"/>`,
    )
    .join(''),
)
/**
 * The curve ends at 284 + 76 = 360 and 330 - 84 = 246; the short second stroke ends there too, and
 * its round caps make the dark tip.
 */
const tail = ({ fur, dark }: Look) =>
  layer(
    `<path d="M284 330q90 10 76-84" fill="none" stroke="${fur}" stroke-width="34" stroke-linecap="round"/><path d="M360 250v-4" stroke="${dark}" stroke-width="34" stroke-linecap="round"/>`,
  )
/**
 * x is the centre of the paw. The callers pass 156 and 244, which is 44 to either side of the
 * middle.
 */
const paw = (x: number, { light }: Look) =>
  layer(
    `<ellipse cx="${x}" cy="374" rx="36" ry="20" fill="${light}"/><path d="M${x - 10} 370v10M${x + 10} 370v10" stroke="#d9b48a" stroke-width="4"/>`,
  )

/**
 * The heap comes before the bowl in the markup, so the bowl's rim covers its lower edge.
 */
const food = (colour: string, isFull: boolean) =>
  bowl(
    `${isFull ? '<path d="M24 52q40-44 82 0z" fill="#a9693a"/><circle cx="50" cy="40" r="7" fill="#8a4f26"/><circle cx="76" cy="36" r="7" fill="#8a4f26"/>' : ''}<path d="M10 50h110l-14 50H24z" fill="${colour}"/><ellipse cx="65" cy="50" rx="55" ry="10" fill="#fff" opacity=".5"/>`,
  )
/**
 * Full and empty differ only in the colour of the surface; the outline stays, so swapping the
 * pictures moves nothing.
 */
const water = (isFull: boolean) =>
  bowl(
    `<path d="M10 50h110l-14 50H24z" fill="#6fa8dc"/><ellipse cx="65" cy="50" rx="55" ry="12" fill="${isFull ? '#bfe6fb' : '#4f7fae'}"/>`,
  )

/**
 * Names become file names exactly as they stand, character by character. Cat and dog share one
 * drawing of the eyes under two names.
 */
const parts: Record<string, string> = {
  maoyouzui: body(cat, true),
  maowuzui: body(cat, false),
  gouyouzui: body(dog, true),
  gouwuzui: body(dog, false),
  cateyes: eyes,
  dogeyes: eyes,
  cattail: tail(cat),
  dogtail: tail(dog),
  cathalfyl: paw(156, cat),
  'cathalfy ': paw(244, cat),
  doghalfl: paw(156, dog),
  doghalfr: paw(244, dog),
  tear: layer(
    '<path d="M140 168q-16 24 0 30 16-6 0-30M260 168q-16 24 0 30 16-6 0-30" fill="#6fc0f2"/>',
  ),
  mouthcry: layer(
    '<path d="M182 204q18-20 36 0" fill="none" stroke="#5b3a1c" stroke-width="6" stroke-linecap="round"/>',
  ),
  sheart: layer(place('red-heart', 318, 60, 40)),
  bheart: layer(place('red-heart', 30, 40, 58)),
  maowankong: food('#f08a5d', false),
  maowanman: food('#f08a5d', true),
  gouwankong: food('#7aa95c', false),
  gouwanman: food('#7aa95c', true),
  shuiwankong: water(false),
  shuiwanman: water(true),
  bababg: bowl(place('pile-of-poo', 20, 10, 90)),
  chanzi: bowl(place('broom', 25, 10, 84)),
}

/**
 * For example, tear becomes image/ali/stray/clound/tear.png.
 */
export const petLayers: Drawings = Object.fromEntries(
  Object.entries(parts).map(([name, drawing]) => [`image/ali/stray/clound/${name}.png`, drawing]),
)
