import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { openBrowser } from './browser'
import { recordFilm } from './film'

/**
 * Makes the pictures in public/static from their drawings: artwork/NAME.png.svg becomes
 * public/static/NAME.png. The shapes in shared.svg can be used by all of them. It also records the
 * film of the projects for stray animals.
 */
const shared = readFileSync('artwork/shared.svg', 'utf8')
const drawings = readdirSync('artwork', { recursive: true, encoding: 'utf8' }).filter((name) =>
  /\.(png|jpg)\.svg$/.test(name),
)

const browser = await openBrowser()
const page = await browser.newPage()
for (const name of drawings) {
  const file = join('public/static', name.replace(/\.svg$/, ''))
  mkdirSync(dirname(file), { recursive: true })
  const drawing = readFileSync(join('artwork', name), 'utf8')
  await page.setContent(`<body style="margin:0">${drawing}<div style="height:0">${shared}</div>`)
  const picture = page.locator('svg').first()
  await picture.screenshot({ path: file, omitBackground: file.endsWith('.png') })
}
const film = 'public/static/film/stray.mp4'
mkdirSync(dirname(film), { recursive: true })
writeFileSync(film, await recordFilm(page))
await browser.close()
console.log(`${drawings.length} pictures and a film are in public/static.`)
