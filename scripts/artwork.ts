import { mkdirSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { openBrowser } from './browser'

/**
 * Makes the pictures in public/static from their drawings: artwork/NAME.png.svg becomes
 * public/static/NAME.png. The shapes in shared.svg can be used by all of them.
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
await browser.close()
console.log(`${drawings.length} pictures are in public/static.`)
