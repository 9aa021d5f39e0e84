const letters = new Intl.Segmenter('zh')

/** The first letters of a text, and `end` where more follow. An emoji, also one made of several, isn't cut in two. */
export function shorten(text: string | null | undefined, most: number, end = '...'): string {
  if (!text || text.length <= most) return text ?? ''
  const found = [...letters.segment(text)]
  return found.length > most ? text.slice(0, found[most].index) + end : text
}

/** A name of which strangers read no more than its ends, unless it is short: the first letters and the last one. */
export function maskName(name: string | null | undefined, first = 1, mark = '**'): string {
  if (!name || name.length <= 4) return name ?? ''
  const found = Array.from(letters.segment(name), ({ segment }) => segment)
  return found.slice(0, first).join('') + mark + (found.slice(first).at(-1) ?? '')
}
