/*
 * Builds SVG as strings: `place` and `write` make parts, `svg` wraps parts into a whole picture,
 * and `road` uses all three.
 */
import { iconBody } from './icons'

/** A whole picture of this content. */
export function svg(width: number, height: number, content: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`
}

/** An illustration, named as in `Drawing`. */
export function place(subject: string, x: number, y: number, side: number): string {
  // The inner `viewBox` scales an illustration drawn on 32 units: a side of 72 enlarges it 2.25
  // times.
  return `<svg x="${x}" y="${y}" width="${side}" height="${side}" viewBox="0 0 32 32">${iconBody(subject)}</svg>`
}

/** A line of text; `style` holds further attributes. */
export function write(
  words: string,
  x: number,
  y: number,
  size: number,
  style = '',
  colour = '#3a2f2c',
): string {
  // One pass replaces all three characters, so the `&` of a new reference isn't replaced again:
  // "&" becomes "&#38;".
  const text = words.replace(/[&<>]/g, (character) => `&#${character.charCodeAt(0)};`)
  const font = `font-size="${size}" font-family="system-ui, 'PingFang SC', 'Noto Sans CJK SC', sans-serif"`
  // Empty words give an empty string and no element, so callers can join the result without a
  // check.
  return text && `<text x="${x}" y="${y}" fill="${colour}" ${font} ${style}>${text}</text>`
}

/** Steps with arrows between them, each over its name. */
export function road(steps: [subject: string, name: string][], colour: string): string {
  // Four steps get 161.5 each, so the first centre lies at 80.75 and its arrow starts at 155.5.
  const width = 646 / steps.length
  return svg(
    646,
    180,
    `<rect width="646" height="180" rx="16" fill="${colour}"/>` +
      steps
        .map(([subject, name], index) => {
          const centre = width * (index + 0.5)
          const arrow = `<path d="M${width * (index + 1) - 6} 70l12 12-12 12" fill="none" stroke="#8a7f7b" stroke-width="4"/>`
          return `${place(subject, centre - 36, 34, 72)}${write(name, centre, 146, 24, 'text-anchor="middle"')}${index < steps.length - 1 ? arrow : ''}`
        })
        .join(''),
  )
}
