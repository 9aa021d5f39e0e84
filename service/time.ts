/** "2026-12-24 09:30", as the clock of this machine shows it. */
export function writeTime(moment: number): string {
  return new Date(moment).toLocaleString('sv-SE').slice(0, 16)
}
