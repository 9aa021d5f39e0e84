/** Corrects an amount of money while it is typed. */
export function cleanAmount(text: string): string {
  if (text.startsWith('.')) return '0.'
  if (text.startsWith('00')) return '0'
  if (/^0\d/.test(text)) return String(Number.parseFloat(text) || 0)
  if (/\d{9}/.test(text) || text.includes('..')) return text.slice(0, -1)
  const [twoPoints] = /^\d+\.\d+(?=\.)/.exec(text) ?? []
  if (twoPoints) return twoPoints
  return /\.\d{3}/.test(text) ? text.replace(/(\.\d\d)\d+/, '$1') : text
}
