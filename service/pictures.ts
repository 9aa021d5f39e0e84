/** Draws a quiet tile for any picture of the operator's; the path decides its colour. */
export function drawPicture(path: string): string {
  const hue = [...path].reduce((sum, character) => (sum * 31 + character.charCodeAt(0)) % 360, 7)
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 700 280">
  <rect width="700" height="280" fill="hsl(${hue} 55% 90%)"/>
  <circle cx="600" cy="40" r="150" fill="hsl(${hue} 60% 85%)"/>
  <circle cx="90" cy="270" r="110" fill="hsl(${(hue + 30) % 360} 60% 86%)"/>
  <g transform="translate(350 150)" fill="none" stroke="hsl(${hue} 35% 62%)" stroke-width="10"
    stroke-linecap="round" stroke-linejoin="round">
    <path d="M0-22c0-14 20-14 20-30a20 20 0 0 0-40 0M0-22 88 34a10 10 0 0 1-6 18H-82a10 10 0 0 1-6-18Z"/>
  </g>
</svg>`
}
