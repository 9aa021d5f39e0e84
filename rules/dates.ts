/** A moment's day as year, month and day: "2024-03-05". */
export function dayText(moment: Date): string {
  const parts = [moment.getFullYear(), moment.getMonth() + 1, moment.getDate()]
  return parts.map(twoDigits).join('-')
}

export function twoDigits(number: number): string {
  return String(number).padStart(2, '0')
}
