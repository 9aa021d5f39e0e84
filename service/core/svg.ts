import { iconBody } from './icons'

/** A whole picture of this content. */
export function svg(width: number, height: number, content: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`
}

/** An illustration, named as in `Drawing`. */
export function place(subject: string, x: number, y: number, side: number): string {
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
  const text = words.replace(/[&<>]/g, (character) => `&#${character.charCodeAt(0)};`)
  const font = `font-size="${size}" font-family="system-ui, 'PingFang SC', 'Noto Sans CJK SC', sans-serif"`
  return text && `<text x="${x}" y="${y}" fill="${colour}" ${font} ${style}>${text}</text>`
}
