/*
 * Draws each medal of the table as SVG text, once lit and once unlit, and keeps the pictures in a
 * map under their paths. All of this happens once, while the module loads. Whoever looks a picture
 * up has to build its key with medalPicture, as the map itself does.
 */
import { type Medal, medalGroups, type MedalKind } from './medalTable'
import type { Drawings } from '../core/drawing'
import { place, svg } from '../core/svg'

/** What stands on a medal, and the light and dark colour of its ribbon. */
const looks: Record<MedalKind, [subject: string, light: string, dark: string]> = {
  welcome: ['waving-hand', '#ff9a8b', '#e0364b'],
  clothes: ['t-shirt', '#5ec8ff', '#2b6fe0'],
  founder: ['crown', '#c9a2ff', '#7040d8'],
  anniversary: ['birthday-cake', '#ffb7d5', '#d8488c'],
  heart: ['red-heart', '#ffb199', '#e0463c'],
  activity: ['shopping-bags', '#ffd36e', '#e8862e'],
  limited: ['globe-showing-asia-australia', '#9be29a', '#2f9e57'],
  coins: ['coin', '#7fe0b4', '#0e9c72'],
  partner: ['handshake', '#8fd6e8', '#1f86a8'],
}

/** Where a medal's picture lies, below the picture base. */
export function medalPicture({ itemid }: Medal, isGold: boolean): string {
  // The path holds nothing but the itemid and the state, so two medals with the same itemid would
  // overwrite each other's pictures.
  return `medals/${itemid}${isGold ? '' : '_off'}.png`
}

/** A gold medal with a star for each level; an unlit one is the same without its colours. */
function draw({ kind, level, subject }: Medal, isGold: boolean): string {
  const [sign, light, dark] = looks[kind]
  // The scalloped rim: 24 circles, 15 degrees apart, whose centres lie 80 from the medal's centre
  // at (120, 128). With their radius of 12 they stand out 8 beyond the gold disc of 84.
  const edge = Array.from({ length: 24 }, (_, index) => {
    const angle = (index * Math.PI) / 12
    return `<circle cx="${120 + 80 * Math.cos(angle)}" cy="${128 + 80 * Math.sin(angle)}" r="12"/>`
  })
  // Up to three stars are 22 wide; from four on they share a width of 84, so four get 21 each and
  // five get 16.8.
  const side = Math.min(22, 84 / level)
  // The row is centred on x 120: two stars of 22 start at 98 and 120 and end at 142.
  const stars = Array.from({ length: level }, (_, index) =>
    place('star', 120 + (index - level / 2) * side, 166, side),
  )
  const unlit = `<filter id="unlit"><feColorMatrix type="saturate" values="0.08"/></filter>`
  // The poster puts several medals into one SVG, where ids are shared. The ribbon's id therefore
  // carries the kind, while the gold may share one id because it is the same on each medal.
  return svg(
    240,
    240,
    `<defs>
      <linearGradient id="gold" x2="1" y2="1"><stop stop-color="#fff3c2"/><stop offset=".5" stop-color="#f6c453"/><stop offset="1" stop-color="#c9862a"/></linearGradient>
      <linearGradient id="ribbon-${kind}" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>
      ${isGold ? '' : unlit}
    </defs>
    <g ${isGold ? '' : 'filter="url(#unlit)" opacity=".6"'}>
      <path d="M60 8h46l30 62-44 26zM180 8h-46l-30 62 44 26z" fill="url(#ribbon-${kind})"/>
      <g fill="url(#gold)">${edge.join('')}<circle cx="120" cy="128" r="84"/></g>
      <circle cx="120" cy="128" r="68" fill="#fff8e3" stroke="#d99a35" stroke-width="3"/>
      ${place(subject ?? sign, 81, 82, 78)}${stars.join('')}
    </g>`,
  )
}

export const drawings: Drawings = Object.fromEntries(
  medalGroups
    .flatMap((group) => group.medals)
    .flatMap((medal) =>
      [true, false].map((isGold) => [medalPicture(medal, isGold), draw(medal, isGold)]),
    ),
)
