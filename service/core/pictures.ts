/*
 * Turns a path into a picture: `find` looks up its drawing, `draw` lays that out as SVG, and
 * `paint` makes a PNG of it where the drawing asks for pixels. A drawing that is a plain string is
 * given back as it stands. The colours derive from the path, so the same path looks the same each
 * time.
 */
import { Resvg } from '@resvg/resvg-js'
import type { Drawing, Drawings } from './drawing'
import { place, svg, write } from './svg'

/** Draws any picture of the operator's, most as SVG; one that nobody described gets a quiet tile. */
export function drawPicture(path: string, drawings: Drawings): string | Uint8Array<ArrayBuffer> {
  // The remainder after each character keeps this a hue from 0 to 359: "/a" goes from 7 to 7 * 31
  // + 47 = 264, then to 8281 % 360 = 1.
  const hue = [...path].reduce((sum, character) => (sum * 31 + character.charCodeAt(0)) % 360, 7)
  const drawing = find(path, drawings)
  if (typeof drawing === 'string') return drawing
  if (!drawing) return drawTile(hue)
  const picture = draw(drawing, drawing.colour ?? `hsl(${hue} 62% 90%)`)
  return drawing.pixels ? paint(picture, drawing.pixels) : picture
}

/**
 * Only the width is given, and the height follows in proportion: 700 by 280 painted 1400 wide
 * becomes 560 high.
 */
function paint(picture: string, width: number): Uint8Array<ArrayBuffer> {
  const painted = new Resvg(picture, { fitTo: { mode: 'width', value: width } }).render()
  return new Uint8Array(painted.asPng())
}

function find(path: string, drawings: Drawings): Drawing | string | undefined {
  // An exact path goes before any family, and inherited names such as "constructor" don't count as
  // drawings.
  if (Object.hasOwn(drawings, path)) return drawings[path]
  // The first key that fits wins, so a narrower family has to stand before a wider one.
  const family = Object.keys(drawings).find(
    (key) => key.endsWith('*') && path.startsWith(key.slice(0, -1)),
  )
  return family === undefined ? undefined : drawings[family]
}

function draw(
  { kind, subject = '', words = '', more = '', size }: Drawing,
  colour: string,
): string {
  if (kind === 'icon') return svg(32, 32, place(subject, 0, 0, 32))
  if (kind === 'title') {
    return svg(36 * words.length, 44, write(words, 0, 33, 36, 'font-weight="700"', colour))
  }
  if (kind === 'button') {
    const text = write(words, 300, 64, 36, 'font-weight="600" text-anchor="middle"')
    const ground = `<rect width="600" height="100" rx="50" fill="${colour}"/>`
    // `write` is called without a colour, so its default stands in the text and is swapped for
    // white here; the two values must stay the same.
    return svg(600, 100, ground + text.replace('#3a2f2c', '#fff'))
  }
  const [width, height] = size ?? (kind === 'tile' ? [400, 400] : [700, 280])
  const ground = `<rect width="${width}" height="${height}" fill="${colour}"/>
    <circle cx="${width * 0.86}" cy="${height * 0.1}" r="${height * 0.5}" fill="#fff" opacity=".28"/>
    <circle cx="${width * 0.08}" cy="${height}" r="${height * 0.36}" fill="#fff" opacity=".22"/>`
  if (kind === 'tile') {
    const side = Math.min(width, height) * 0.56
    // With words the subject moves up to make room: on 400 by 400 its side is 224 and its top 88,
    // or 56 above a caption.
    const top = (height - side) / 2 - (words ? height * 0.08 : 0)
    // words stand below their subject, or alone in the middle
    const [line, letter] = subject ? [0.88, 0.1] : [0.64, 0.4]
    const style = 'text-anchor="middle" font-weight="600"'
    const caption = write(words, width / 2, height * line, height * letter, style)
    return svg(width, height, ground + place(subject, (width - side) / 2, top, side) + caption)
  }
  const side = height * 0.62
  const room = width - side * 1.5
  // Long titles shrink to fit beside the subject: 700 by 280 leaves 439.6, so eight characters
  // keep the full 53.2, while ten get 43.96.
  const letter = Math.min(height * 0.19, room / Math.max(1, words.length))
  const small = Math.min(letter * 0.56, room / Math.max(1, more.length))
  const title = write(
    words,
    width * 0.06,
    height * (more ? 0.47 : 0.57),
    letter,
    'font-weight="700"',
  )
  const line = write(more, width * 0.06, height * 0.7, small, 'opacity=".75"')
  return svg(
    width,
    height,
    ground + title + line + place(subject, width - side * 1.25, height * 0.2, side),
  )
}

function drawTile(hue: number): string {
  const ground = `<rect width="700" height="280" fill="hsl(${hue} 55% 90%)"/>
    <circle cx="600" cy="40" r="150" fill="hsl(${hue} 60% 85%)"/>
    <circle cx="90" cy="270" r="110" fill="hsl(${(hue + 30) % 360} 60% 86%)"/>`
  return svg(700, 280, ground)
}
