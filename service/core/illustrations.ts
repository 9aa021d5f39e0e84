/*
 * Supplies SVG fragments by name, without an enclosing svg element, for iconBody, which looks here
 * before it turns to the icon set; an entry with a name from that set therefore replaces its
 * picture. Names that are absent give undefined, which lets that lookup go on. The helpers sack
 * and flask build families of similar pictures from colours and a mark or an extra part. SVG
 * paints in the order of the text, so the handle passed to flask as `more` comes first and its
 * ends, at x 21, vanish behind the body, which reaches to 22.
 */
import { readFileSync } from 'node:fs'

/**
 * Read synchronously when the module loads, so a missing file makes the import fail, and with it
 * that of icons.ts; the large icon file, by contrast, waits for the first drawing. The path is
 * resolved from this module's own address, not from the working directory. The `heron` entry
 * carries this whole text along because `href="#heron"` is looked up within the same SVG document:
 * the file must keep an element with that id. Its scale of .16 brings a shape 200 units wide to
 * 200 × .16 = 32, the width of the other illustrations.
 */
const shapes = readFileSync(new URL('../../artwork/shared.svg', import.meta.url), 'utf8')

/** A sack of something for animals. */
const sack = (colour: string, mark: string) =>
  `<path fill="${colour}" d="M7 5h18l1.5 5v17a3 3 0 0 1-3 3h-15a3 3 0 0 1-3-3V10z"/><path fill="#fff" opacity=".35" d="M7 5h18l-1 3H8z"/>
  <circle cx="16" cy="19" r="7" fill="#fff"/><g fill="#5b4a44">${mark}</g>`

/**
 * Drawn to fit the white disc of sack, centred at (16,19) with radius 7. The ears start at
 * (11.5,14.5) and (20.5,14.5), about 6.4 from that centre, so they stay just inside. The closing
 * arc spans 9 units with a horizontal radius of 4.5, exactly half an ellipse, and puts the chin at
 * 20 + 4 = 24. The path names no fill: it takes the brown of the group that sack wraps around its
 * mark.
 */
const catHead = '<path d="m11.5 14.5 2.5 2h4l2.5-2V20a4.5 4 0 0 1-9 0z"/>'
/**
 * One closed outline, symmetrical around (16,19), the centre of the disc in sack. Each end is two
 * arcs of radius 1.6 that meet at the tip line, x 20.8 on the right and 11.2 on the left. Their
 * first flag asks for the longer way round, which makes full knobs; with 0 there they would be
 * shallow bulges. Each arc's ends lie about 2.3 apart, less than the diameter of 3.2; if they were
 * moved further apart than that, SVG would enlarge the radius by itself.
 */
const bone =
  '<path d="M13 17.5h6a1.6 1.6 0 1 1 1.8 1.5 1.6 1.6 0 1 1-1.8 1.5h-6a1.6 1.6 0 1 1-1.8-1.5 1.6 1.6 0 1 1 1.8-1.5z"/>'
/**
 * Shared by two sacks and the pet bowl, so a change here shows in all three. It must not set a
 * fill of its own, because the group around it decides: brown in sack, white on the bowl. The toes
 * mirror each other around x 16, as 12.2 + 19.8 and 14.7 + 17.3 both make 32. The paw reaches from
 * y 15 to 23.5; the bowl moves it down by 1.5, to 16.5 and 25, which keeps it on the blue front
 * between 14 and 27.
 */
const paw =
  '<ellipse cx="16" cy="21" rx="3" ry="2.5"/><circle cx="12.2" cy="18.5" r="1.3"/><circle cx="14.7" cy="16.3" r="1.3"/><circle cx="17.3" cy="16.3" r="1.3"/><circle cx="19.8" cy="18.5" r="1.3"/>'

/** A flask, with whatever it is held by. */
const flask = (colour: string, shade: string, more = '') =>
  `${more}<rect x="10" y="9" width="12" height="21" rx="3" fill="${colour}"/><path fill="${shade}" d="M10 24h12v3a3 3 0 0 1-3 3h-6a3 3 0 0 1-3-3z"/>
  <rect x="11" y="2.5" width="10" height="7" rx="2" fill="#4a4140"/><path fill="#cfc8c4" d="M10 9h12v2H10z"/><rect x="12" y="13" width="1.5" height="9" rx=".75" fill="#fff" opacity=".5"/>`

/** What the illustrations of the icon set lack, drawn like these: 32 units wide and high. */
export const illustrations: Record<string, string | undefined> = {
  heron: `${shapes}<use href="#heron" transform="scale(.16)"/>`,
  'cat-food': sack('#e8906a', catHead),
  'dog-food': sack('#6fa3cf', bone),
  'animal-food': sack('#d9a441', paw),
  'cat-litter': sack('#8dbf9b', paw),
  'pet-bed': `<ellipse cx="16" cy="20" rx="14" ry="9" fill="#c98a5e"/><ellipse cx="16" cy="17.5" rx="14" ry="8.5" fill="#e8b088"/><ellipse cx="16" cy="18" rx="9.5" ry="5" fill="#fff3e2"/>`,
  'pet-bowl': `<path fill="#8a5a3b" d="M7 14c2-5 16-5 18 0z"/><ellipse cx="16" cy="14" rx="11" ry="3" fill="#b9774c"/><path fill="#5ea3d8" d="M5 14h22l3 11a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2z"/><g fill="#fff" transform="translate(0 1.5)">${paw}</g>`,
  'cat-key-ring': `<circle cx="16" cy="7" r="4.5" fill="none" stroke="#b9b1ad" stroke-width="2"/><path d="M16 11.5v3" stroke="#b9b1ad" stroke-width="2"/><path fill="#f2a65a" d="m6 13 5 3.5h10l5-3.5v9a10 8 0 0 1-20 0z"/>
    <circle cx="12" cy="21.5" r="1.3" fill="#3a2f2c"/><circle cx="20" cy="21.5" r="1.3" fill="#3a2f2c"/><path fill="#ff8a85" d="M14.5 24h3L16 25.7z"/>`,
  thermos: flask('#e8604c', '#c94b39'),
  'thermos-jug': flask(
    '#4fa39a',
    '#3c867e',
    '<path d="M21 13h5a2 2 0 0 1 2 2v7a2 2 0 0 1-2 2h-5" fill="none" stroke="#4a4140" stroke-width="2.5"/>',
  ),
  towel: `<path d="M3.5 6h25" stroke="#b98a63" stroke-width="2.5" stroke-linecap="round"/><path fill="#7fc4e8" d="M8 5h16v22H8z"/><path fill="#a6dbf5" d="M8 5h16v3H8z"/><path fill="#fff" d="M8 19h16v2.5H8zm0 3.5h16v1H8z"/>
    <path d="M9.5 27v2.5M12 27v2.5M14.7 27v2.5M17.3 27v2.5M20 27v2.5M22.5 27v2.5" stroke="#7fc4e8" stroke-width="1.3"/>`,
  'folded-cloths': `<rect x="4" y="23" width="24" height="5" rx="2.5" fill="#6fb58a"/><rect x="4.5" y="18" width="23" height="5" rx="2.5" fill="#f5cf7a"/><rect x="4" y="13" width="24" height="5" rx="2.5" fill="#f2a08f"/><rect x="4.5" y="8" width="23" height="5" rx="2.5" fill="#8fc3e8"/>
    <path d="M8 10.5h15M8 15.5h15M8 20.5h15M8 25.5h15" stroke="#fff" stroke-dasharray="1.5 1.5" opacity=".8"/>`,
  coasters: `<g stroke="#b9a894" stroke-width=".6"><ellipse cx="16" cy="23" rx="13" ry="5.5" fill="#c9b8a4"/><ellipse cx="16" cy="20.5" rx="13" ry="5.5" fill="#efe5d8"/><ellipse cx="16" cy="18" rx="13" ry="5.5" fill="#d8c9b6"/><ellipse cx="16" cy="15.5" rx="13" ry="5.5" fill="#f6eee3"/></g>
    <ellipse cx="16" cy="15.5" rx="9.5" ry="3.7" fill="none" stroke="#c9b8a4"/><path d="M16 3c3 3.6 3 6.5 0 6.5S13 6.6 16 3z" fill="#6db9ea"/><ellipse cx="16" cy="15.5" rx="3.5" ry="1.3" fill="#c9d9e2"/>`,
  'bath-mat': `<path fill="#4f94c9" d="M7 9h18l5 15a1.5 1.5 0 0 1-1.5 2h-25A1.5 1.5 0 0 1 2 24z"/><path fill="none" stroke="#fff" stroke-width="1.2" d="M8.5 11.5h15l3.7 12H4.8z"/>
    <g fill="#fff"><ellipse cx="12.5" cy="18.5" rx="1.8" ry="3"/><ellipse cx="19.5" cy="18.5" rx="1.8" ry="3"/><circle cx="11.3" cy="14.3" r=".7"/><circle cx="13" cy="14" r=".8"/><circle cx="20.7" cy="14.3" r=".7"/><circle cx="19" cy="14" r=".8"/></g>`,
  'storage-box': `<path fill="#7fa8e0" d="M4 12h24l-1.5 15a2 2 0 0 1-2 2h-17a2 2 0 0 1-2-2z"/><path fill="#f2a08f" d="M8 20h16l-.5 6h-15z" opacity=".9"/><path fill="#fff3cd" d="M8 16.5h16v3.5H8z" opacity=".9"/><rect x="2.5" y="8" width="27" height="4.5" rx="2" fill="#4f7fc4"/><path d="M13 14.5h6" stroke="#fff" stroke-width="1.5" stroke-linecap="round"/>`,
  tissues: `<path fill="#fff" stroke="#d8d2cf" stroke-width=".6" d="M10 15c1-5 4-4 4-10 4 1 3 4 6 3 1 3 1 5 2 7z"/><rect x="3" y="14" width="26" height="13" rx="3" fill="#8dc9a0"/><ellipse cx="16" cy="15.5" rx="8" ry="1.5" fill="#5f9f74"/><path fill="#fff" stroke="#d8d2cf" stroke-width=".4" d="M11 15.5c1-3 2-4 3-6l6 1 1 5z"/>
    <path d="M16 19c4 0 5 2 5 5-4 0-5-2-5-5zm0 0c-3 0-4 1.5-4 4 3 0 4-1.5 4-4z" fill="#e2f6ea"/>`,
  'scent-bag': `<path d="M16 10C11 2 21 2 16 10" fill="none" stroke="#b98a63" stroke-width="1.5"/><path fill="#a9cf8d" d="M8 10h16l1.5 17a2 2 0 0 1-2 2h-15a2 2 0 0 1-2-2z"/><path fill="#8ab86c" d="M8 10h16l.3 3H7.7z"/><circle cx="16" cy="21" r="5.5" fill="#fff"/>
    <path d="M16 25c-4-2-3-6 0-8 3 2 4 6 0 8z" fill="#b79ad8"/><path d="M16 18v8" stroke="#6f9f52"/>`,
  'yoga-blocks': `<rect x="3" y="18" width="26" height="10" rx="2" fill="#8a6fc9"/><path d="M5 20.5h22" stroke="#fff" opacity=".4"/><rect x="7" y="7" width="18" height="11" rx="2" fill="#f2a0bd"/><path d="M9 9.5h14" stroke="#fff" opacity=".5"/>`,
  'glass-cup': `<path d="M8 12H5a3 3 0 0 0-3 3v2a4 4 0 0 0 4 4h2m16-9h3a3 3 0 0 1 3 3v2a4 4 0 0 1-4 4h-2" fill="none" stroke="#8fbcd4" stroke-width="2"/><path fill="#d9eef8" stroke="#8fbcd4" d="M7.5 7h17l-1.5 18a3 3 0 0 1-3 3h-8a3 3 0 0 1-3-3z"/><path fill="#f5b64f" opacity=".8" d="M8.7 14h14.6l-.9 10.5a2 2 0 0 1-2 2h-8.8a2 2 0 0 1-2-2z"/><path d="M11.5 10l.8 12" stroke="#fff" stroke-width="1.5" stroke-linecap="round"/>`,
  'desk-lamp': `<path fill="#ffd76a" opacity=".55" d="m19 14 10 15H12z"/><path d="M10 28V16l8-7" fill="none" stroke="#4a4140" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round"/><rect x="4" y="27" width="12" height="2.5" rx="1.2" fill="#4a4140"/><circle cx="10" cy="16" r="1.6" fill="#e8604c"/><path fill="#e8604c" d="m15 6.5 8.5 7-8.5 3.5c-2-3-2-7.5 0-10.5z"/>`,
  'bin-bag': `<path fill="#55626e" d="M12 9c-7 3-9 9-9 15 0 4 3 6 6 6h14c3 0 6-2 6-6 0-6-2-12-9-15z"/><path fill="#6b7a88" d="M11 3c2 1 8 1 10 0l-1.5 6h-7z"/><path d="M11.5 9.2h9M20 9.5l4 4M12 9.5l-3.5 4" stroke="#f2604a" stroke-width="1.6" stroke-linecap="round"/><path d="M9 16c-2 3-2 6-2 9" stroke="#fff" stroke-width="1.3" stroke-linecap="round" opacity=".35" fill="none"/>`,
  'canvas-bag': `<path d="M11 13V8a5 5 0 0 1 10 0v5" fill="none" stroke="#b98a63" stroke-width="2.2"/><path fill="#f1e2c6" d="M5 12h22l1 15a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2z"/><path d="M5 14.5h22" stroke="#d4bd94" stroke-dasharray="1.5 1.5"/><path fill="#6fb58a" d="M16 26c-6-3-5-7 0-9 5 2 6 6 0 9z"/><path d="M16 19v7" stroke="#fff" stroke-width=".9"/>`,
  badges: `<g stroke="#fff" stroke-width="1.2"><circle cx="10.5" cy="11" r="8" fill="#ff8a85"/><circle cx="22.5" cy="14" r="7" fill="#6fb3e0"/><circle cx="14.5" cy="23.5" r="7" fill="#f5c451"/></g>
    <path fill="#fff" d="M10.5 15c-7-4-3.5-8 0-5 3.5-3 7 1 0 5zm12 2.5c-4-2-3.5-5 0-6.5 3.5 1.5 4 4.5 0 6.5zm-8 2 1.2 2.6 2.8.3-2.1 1.9.6 2.8-2.5-1.4-2.5 1.4.6-2.8-2.1-1.9 2.8-.3z"/>`,
  speaker: `<rect x="2" y="8" width="28" height="17" rx="7" fill="#3f6f8f"/><circle cx="10.5" cy="16.5" r="5.5" fill="#2b4d63"/><circle cx="21.5" cy="16.5" r="5.5" fill="#2b4d63"/><circle cx="10.5" cy="16.5" r="2.5" fill="#7fb0cc"/><circle cx="21.5" cy="16.5" r="2.5" fill="#7fb0cc"/><path d="M11 9V5.5h10V9" fill="none" stroke="#2b4d63" stroke-width="2" stroke-linejoin="round"/><circle cx="16" cy="22.3" r=".9" fill="#7fe0b4"/>`,
  'hot-water-bottle': `<rect x="12.5" y="2" width="7" height="4" rx="1.5" fill="#8f2f42"/><path fill="#e0566c" d="M13 6h6v3c5 1 7 4 7 8v9a4 4 0 0 1-4 4H10a4 4 0 0 1-4-4v-9c0-4 2-7 7-8z"/><path fill="#fff" d="M16 25c-8-5-4-10 0-6 4-4 8 1 0 6z"/>`,
  heater: `<g fill="#fff" stroke="#c3bcb8" stroke-width=".8"><rect x="4" y="13" width="4.5" height="15" rx="2.2"/><rect x="9" y="13" width="4.5" height="15" rx="2.2"/><rect x="14" y="13" width="4.5" height="15" rx="2.2"/><rect x="19" y="13" width="4.5" height="15" rx="2.2"/><rect x="24" y="13" width="4.5" height="15" rx="2.2"/></g>
    <path d="M9 10c-2-2 2-4 0-7m7 7c-2-2 2-4 0-7m7 7c-2-2 2-4 0-7" fill="none" stroke="#f2724f" stroke-width="1.8" stroke-linecap="round"/>`,
  lighthouse: `<path fill="#ffe9a8" opacity=".9" d="M15 8 1 3v9zm2 0 14-5v9z"/><path fill="#8a7a70" d="M5 30c2-4 6-4 11-4s9 0 11 4z"/><path fill="#fff" d="M12.5 11h7L21.5 27h-11z"/><path fill="#e0566c" d="M12 15.5h8l.5 4h-9zm-1 8h10l.5 3.5h-11z"/><path fill="#4a4140" d="M11.5 10h9v1.5h-9z"/><path fill="#ffd45a" d="M13.5 6h5v4h-5z"/><path fill="#e0566c" d="M12.5 6 16 2.5 19.5 6z"/>`,
}
