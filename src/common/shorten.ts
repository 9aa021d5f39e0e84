/** The first letters of a text, and `end` where more follow. An emoji isn't cut in two. */
export function shorten(text: string, most: number, end = '...'): string {
  const letters = [...text]
  return letters.length > most ? letters.slice(0, most).join('') + end : text
}
