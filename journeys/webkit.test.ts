import { spawn, spawnSync } from 'node:child_process'
import { once } from 'node:events'
import { expect, onTestFinished, test, vi } from 'vitest'
import { openApp } from './openApp'

const isMissing = ['Xvfb', 'WebKitWebDriver'].some((name) => spawnSync(name, ['--help']).error)

test('a long page is scrolled to its end in WebKit, the engine of iPhones', async ({ skip }) => {
  skip(isMissing, 'it needs the Debian packages webkit2gtk-driver and xvfb')
  const url = (await openApp('/#/pages/mall/mall')).url()
  const askWebKit = await openWebKit()
  await askWebKit('POST', '/url', { url })

  const turn = { type: 'scroll', x: 512, y: 300, deltaX: 0, deltaY: 10_000 }
  const wheel = { type: 'wheel', id: 'wheel', actions: [turn] }
  const look = { script: `return (${canRead})(...arguments)`, args: ['鹭鸟优品感谢遇见你'] }
  // more goods come while it scrolls
  const scrollAndLook = async () => {
    await askWebKit('POST', '/actions', { actions: [wheel] })
    // without this, WebKit takes the next turn for the same one
    await askWebKit('DELETE', '/actions')
    return askWebKit('POST', '/execute/sync', look)
  }
  await expect.poll(scrollAndLook).toBe(true)
})

/** Opens WebKit on a screen of its own, and gives a function that sends it the requests of WebDriver. */
async function openWebKit() {
  const screen = spawn('Xvfb', ['-displayfd', '1'], { stdio: ['ignore', 'pipe', 'ignore'] })
  onTestFinished(() => void screen.kill())
  const [number] = await once(screen.stdout, 'data')
  const env = { ...process.env, DISPLAY: `:${Number(number)}` }
  // no other screen has this number, so nobody else takes this port
  const port = 20_000 + Number(number)
  const driver = spawn('WebKitWebDriver', [`--port=${port}`], { env, stdio: 'ignore' })
  onTestFinished(() => void driver.kill())

  let session = ''
  const ask = async (method: string, path: string, values?: object) => {
    const address = `http://127.0.0.1:${port}/session${session}${path}`
    const answer = await fetch(address, { method, body: values && JSON.stringify(values) })
    const { value } = await answer.json()
    if (value?.error) throw new Error(value.message)
    return value
  }
  // it takes a moment until the driver listens
  const { sessionId } = await vi.waitFor(() => ask('POST', '', { capabilities: {} }), 60_000)
  session = `/${sessionId}`
  return ask
}

/** Runs in the page: whether a line lies within the screen, and nothing covers it. */
function canRead(words: string): boolean {
  const line = [...document.querySelectorAll('p')].find((one) => one.textContent.includes(words))
  if (!line) return false
  const { x, y, width, height } = line.getBoundingClientRect()
  return line.contains(document.elementFromPoint(x + width / 2, y + height / 2))
}
