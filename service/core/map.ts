import { blockAt, blockZoom } from '../../rules/town'
import { svg, write } from './svg'

const side = 256

/**
 * A tile of the map of a town that doesn't exist, with streets between its blocks; nothing for one
 * that lies outside the map.
 */
export function drawTile(zoom: number, column: number, row: number): string | undefined {
  const isOnMap = (place: number) => place >= 0 && place < 2 ** zoom
  if (!isOnMap(column) || !isOnMap(row)) return undefined
  const blocks = 2 ** (blockZoom - zoom)
  const width = side / blocks
  if (width < 16) return svg(side, side, `<rect width="${side}" height="${side}" fill="#f1ece4"/>`)
  const street = Math.max(2, width / 16)
  const shapes: string[] = []
  const labels: string[] = []
  const [left, top] = [column * blocks, row * blocks]
  for (let y = Math.floor(top); y < top + blocks; y++) {
    for (let x = Math.floor(left); x < left + blocks; x++) {
      const { name, colour } = blockAt(x, y)
      const [from, down] = [(x - left) * width, (y - top) * width]
      const inner = width - street
      shapes.push(
        `<rect x="${from + street / 2}" y="${down + street / 2}" width="${inner}" height="${inner}" rx="${street}" fill="${colour}"/>`,
      )
      // of the tiles that show a part of one block, every other one names it
      const isPart = width > side
      if (width < 100 || (isPart && (column + row) % 2)) continue
      const [across, below] = isPart ? [side / 2, side / 2] : [from + width / 2, down + width / 2]
      labels.push(write(name, across, below + 6, 15, 'text-anchor="middle"', '#6d625e'))
    }
  }
  const ground = `<rect width="${side}" height="${side}" fill="#fff"/>`
  return svg(side, side, ground + shapes.join('') + labels.join(''))
}
