/** Flags, and any other letter or emoji with all that belongs to it, such as a colour of skin. */
const letters = /\p{RI}{2}|.(?:[\p{M}\p{EMod}\u{E0020}-\u{E007F}]|\u200D.)*/gsu

/** The first letters of a text, and `end` where more follow. An emoji, also one made of several, isn't cut in two. */
export function shorten(text: string | null | undefined, most: number, end = '...'): string {
  if (!text || text.length <= most) return text ?? ''
  const found = text.match(letters)!
  return found.length > most ? found.slice(0, most).join('') + end : text
}

/** A name of which strangers read no more than its ends, unless it is short: the first letters and the last one. */
export function maskName(name: string | null | undefined, first = 1, mark = '**'): string {
  if (!name || name.length <= 4) return name ?? ''
  const found = name.match(letters)!
  return found.slice(0, first).join('') + mark + (found.slice(first).at(-1) ?? '')
}
