const letters = new Intl.Segmenter('zh')

/** The first letters of a text, and `end` where more follow. An emoji, also one made of several, isn't cut in two. */
export function shorten(text: string, most: number, end = '...'): string {
  if (text.length <= most) return text
  const found = [...letters.segment(text)]
  return found.length > most ? text.slice(0, found[most].index) + end : text
}
