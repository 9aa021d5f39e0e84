import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { HttpBindings } from '@hono/node-server'
import { Hono } from 'hono'
import { type Browser, chromium, type Locator, type Page } from 'playwright-core'
import { afterAll, beforeAll, inject, onTestFinished as onThisTestFinished } from 'vitest'
import { readSettings, type Settings } from '../rules/settings'
import { createService } from '../service/app'
import { machine } from '../service/core/world'
import { withoutGuide } from '../scripts/browser'
import { startServer } from '../scripts/server'
import { chosenManner, speak } from '../src/testing/operator'

let browser: Browser

beforeAll(async () => {
  browser = await chromium.connect(inject('browser'))
})
afterAll(async () => {
  await browser?.close()
})

/**
 * Starts the built app with a service of its own, and opens it on a phone whose user has seen the
 * guide and done nothing else. At an address that names no page, the launch advertisement comes
 * first. `respond` changes what the service answers; without it, `OPERATOR` chooses its manners.
 */
export async function openApp(
  path = '/#/pages/index/index',
  environment: Record<string, string> = {},
  {
    height = 844,
    respond = chosenResponse(),
    now,
    onTestFinished = onThisTestFinished,
  }: Options = {},
): Promise<Page> {
  const dataFile = join(mkdtempSync(join(tmpdir(), 'journey-')), 'data.json')
  const settings = readSettings({ PORT: '0', DATA_FILE: dataFile, ...environment })
  const { address, stop } = await startServer(settings, startService(settings, respond, now))
  const phone = await browser.newContext({
    viewport: { width: 390, height },
    hasTouch: true,
    isMobile: true,
    storageState: withoutGuide(address),
  })
  // an open app goes on moving its pictures, which slows down all others
  onTestFinished(async () => {
    await phone.close()
    stop()
  })
  const page = await phone.newPage()
  page.setDefaultTimeout(30_000)
  await page.addInitScript(listen)
  await page.goto(address + path, early)
  await hasStarted(page)
  return page
}

/** each journey waits for what it needs, so not for every picture of the first page */
const early = { waitUntil: 'domcontentloaded' } as const

/** Before it has, the app hears nothing that comes from outside. */
async function hasStarted(app: Page): Promise<void> {
  await app.locator('.page').first().waitFor({ state: 'attached' })
}

/** Loads the app anew at the same address. */
export async function reload(app: Page): Promise<void> {
  await app.reload(early)
  await hasStarted(app)
}

interface Options {
  height?: number
  respond?: Respond
  /** the service's clock, where its time has to pass faster */
  now?: () => number
  /** tests that run side by side hand over their own */
  onTestFinished?: typeof onThisTestFinished
}

/** The answer to a call as the app gets it; none when it gets lost, after the service has acted. */
type Respond = (answer: Response) => Response | undefined | Promise<Response | undefined>

function startService(settings: Settings, respond?: Respond, now = machine.now): Hono {
  const service = createService(settings, { ...machine, now })
  if (!respond) return service
  return new Hono<{ Bindings: HttpBindings }>()
    .use('/api/app/*', async (call, next) => {
      await next()
      const answer = await respond(call.res)
      if (!answer) call.env.outgoing.destroy()
      // else the headers of both would be joined
      call.res = undefined
      call.res = answer ?? new Response()
    })
    .route('/', service) as never
}

function chosenResponse(): Respond | undefined {
  const manner = chosenManner()
  return manner && ((answer) => speak(manner, answer))
}

/** Keeps what the app says in passing, in a toast: a busy machine may look when it has gone. */
function listen(): void {
  const said = ((window as never as Listening).said = new Set<string>())
  const look = () =>
    document.querySelectorAll('.note[role=status]').forEach((note) => said.add(note.textContent!))
  new MutationObserver(look).observe(document, {
    subtree: true,
    childList: true,
    // one toast may take the place of another
    characterData: true,
  })
}

interface Listening {
  said: Set<string>
}

/** Waits until a toast has said this, since the page was loaded. */
export async function heard(app: Page, text: string): Promise<void> {
  const hasSaid = (its: string) =>
    [...(window as never as Listening).said].some((one) => one.includes(its))
  await app.waitForFunction(hasSaid, text)
}

/** Logs in on the login page as the account that has a history. */
export async function logIn(app: Page): Promise<void> {
  await app.getByText('账号登录').click()
  await app.getByPlaceholder('请输入用户名').fill('luniao')
  await app.getByPlaceholder('请输入密码').fill('luniao123')
  await app.getByText('已阅读并同意').click()
  await app.getByRole('button', { name: '登录', exact: true }).click()
}

/** The page on screen, without those that it covers or that are leaving; or none until it is the one named. */
export function shown(app: Page, name?: string): Locator {
  const route = name ? `[data-route="/pages/${name}/${name}"]` : ''
  return app.locator(`.page:not(.covered, .slide-leave-active)${route}`)
}
