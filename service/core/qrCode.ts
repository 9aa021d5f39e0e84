import { encode } from 'uqr'

/** A text as a QR code that can be scanned, for a place in a drawing. */
export function drawCode(text: string, x: number, y: number, side: number): string {
  const { data, size } = encode(text, { border: 2 })
  const cells = data.flatMap((row, top) =>
    row.flatMap((isDark, left) => (isDark ? [`M${left} ${top}h1v1h-1z`] : [])),
  )
  return `<svg x="${x}" y="${y}" width="${side}" height="${side}" viewBox="0 0 ${size} ${size}" shape-rendering="crispEdges"><path fill="#fff" d="M0 0h${size}v${size}H0z"/><path d="${cells.join('')}"/></svg>`
}
