/*
 * Builds the app and a bare floor page, serves both from this process, and prints a table that
 * sets their figures beside the goals. Both go through the same measuring function, which knows
 * them only by an address and by how to move and go back. Timings are medians over fresh browser
 * contexts, while memory is compared within one long-lived page. The service is measured with few
 * and many orders before the browser opens, and the servers stop only after the booking has been
 * timed, since that still needs them.
 */
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import type { Browser, CDPSession, Page } from 'playwright-core'
import { readSettings } from '../rules/settings'
import { regions } from '../service/core/regions'
import { AddressParse } from '../src/pages/booking/addarea/parser/addressParse'
import { openBrowser, withoutGuide } from './browser'
import { buildApp } from './build'
import { measureFiles } from './firstScreen'
import { buildFloor } from './floor'
import { measureService } from './measureService'
import { startServer } from './server'
import { keepTemporaryFiles } from './temporary'

/** Where a measured app is, and how it moves to another page and back to where it was. */
interface Subject {
  address: string
  /**
   * Resolves to the milliseconds that the move took. The count says how many moves came before on
   * this page, from 0.
   */
  move: (page: Page, count: number) => Promise<number>
  back: (page: Page) => Promise<void>
}

/**
 * An odd number, so that the median is a value that was really measured.
 */
const rounds = 7

/** Measures the app and the floor in one run on a processor slowed four times, side by side. */
keepTemporaryFiles()
await buildApp()
await buildFloor()
const dataFile = join(tmpdir(), 'data.json')
const server = await startServer(readSettings({ PORT: '0', DATA_FILE: dataFile }))
const floorServer = serve({
  fetch: new Hono().use(serveStatic({ root: 'build/floor' })).fetch,
  port: 0,
})
/**
 * Port 0 lets the system pick a free port, so the real one has to be read back.
 */
const { port } = floorServer.address() as { port: number }

const app: Subject = {
  // without the launch advertisement, which the floor hasn't either
  address: `${server.address}/#/pages/index/index`,
  move: (page) => tap(page, '.page:not(.covered) .centre', '[data-route*=login] form'),
  async back(page) {
    await page.goBack()
    // Without this wait the next move could find the old login form still in the document and end
    // at once.
    await page.locator('[data-route*=login]').waitFor({ state: 'detached' })
  },
}
const floor: Subject = {
  address: `http://localhost:${port}`,
  // Going back does nothing here, so each move waits for an element with a new number: the first
  // for #page1, the second for #page2.
  move: (page, count) => tap(page, 'button', `#page${count + 1}`),
  back: async () => {},
}

/**
 * Ten orders are the floor for ten thousand: their ratio shows how much the calls slow down as the
 * data grows.
 */
const few = await measureService(10)
const many = await measureService(10_000)

const browser = await openBrowser()
const ours = await measure(browser, app)
const bare = await measure(browser, floor)
const booking = await measureBooking(browser)
await browser.close()
server.stop()
floorServer.close()

/**
 * The ratio stays empty when the floor's figure is 0, as dividing by it would give no usable
 * number.
 */
const row = (name: string, unit: string, goal: string, value: keyof typeof ours) => ({
  measure: name,
  goal,
  app: `${ours[value].toFixed(value === 'shift' ? 3 : 0)} ${unit}`,
  floor: `${bare[value].toFixed(value === 'shift' ? 3 : 0)} ${unit}`,
  'times the floor': bare[value] ? (ours[value] / bare[value]).toFixed(2) : '',
})
console.table([
  row('code up to the first screen, gzip', 'KB', '≤ 90 KB', 'code'),
  row('styles up to the first screen, gzip', 'KB', '≤ 15 KB', 'styles'),
  row('first content, which is the frame', 'ms', '≤ 1.8 × floor', 'firstContent'),
  row('the largest paint', 'ms', '≤ 600 ms', 'largestPaint'),
  row('tap to next page, first visit', 'ms', '≤ 100 ms', 'firstVisit'),
  row('tap to next page, again', 'ms', '≤ 2 × floor', 'nextVisit'),
  row('heap after 20 page moves', 'MB', '≤ 6 MB', 'heap'),
  row('nodes that 40 more moves add', '', '0', 'moreNodes'),
  row('listeners that 40 more moves add', '', '0', 'moreListeners'),
  row('layout shift', '', '≤ 0.02', 'shift'),
  {
    measure: 'reading a copied address of 200 characters, first time',
    goal: '≤ 20 ms',
    app: `${readAddress().toFixed(1)} ms`,
  },
  ...(['read', 'book'] as const).map((call) => ({
    measure: call === 'read' ? 'the records, from 10,000 orders' : 'a booking among 10,000 orders',
    goal: '≤ 5 × ten orders',
    app: `${many[call].toFixed(1)} ms`,
    floor: `${few[call].toFixed(1)} ms`,
    'times the floor': (many[call] / few[call]).toFixed(2),
  })),
  {
    measure: 'tap to address, time and reward',
    goal: '≤ 1000 ms',
    app: `${booking.toFixed(0)} ms`,
  },
])

async function measure(from: Browser, { address, move, back }: Subject) {
  const loads: number[] = []
  const largest: number[] = []
  const firstVisits: number[] = []
  const nextVisits: number[] = []
  let files = { code: 0, styles: 0 }
  let shift = 0
  for (let round = 0; round < rounds; round++) {
    const { page } = await openSlowly(from, address)
    // a busy machine tells it late
    const paint = await page.waitForFunction(
      () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime,
    )
    loads.push((await paint.jsonValue())!)
    largest.push(await measureLargest(page))
    files = await measureFiles(page)
    // The context is new in each round, so this move is a first visit, and the one after going
    // back finds the page's code already loaded.
    firstVisits.push(await move(page, 0))
    await back(page)
    nextVisits.push(await move(page, 1))
    shift = Math.max(shift, await measureShift(page))
    await page.context().close()
  }

  // Memory gets a page of its own. The first twenty moves let caches and code that loads once
  // settle, so that what forty more add points to something that is kept.
  const { page, session } = await openSlowly(from, address)
  // The count runs on from one call to the next, 0 to 19 and then 20 to 59, because the floor's
  // selectors depend on it.
  const moveOften = async (first: number, last: number) => {
    for (let count = first; count < last; count++) {
      await move(page, count)
      await back(page)
    }
    // the last page is held until its way out has ended
    await page.waitForTimeout(500)
    return countMemory(session)
  }
  const early = await moveOften(0, 20)
  const late = await moveOften(20, 60)
  await page.context().close()
  return {
    ...files,
    shift,
    firstContent: median(loads),
    largestPaint: median(largest),
    firstVisit: median(firstVisits),
    nextVisit: median(nextVisits),
    heap: early.JSHeapUsedSize / 1024 / 1024,
    moreNodes: Math.max(0, late.Nodes - early.Nodes),
    moreListeners: Math.max(0, late.JSEventListeners - early.JSEventListeners),
  }
}

/** From the booking button to a form in which all that a user needs is chosen. */
async function measureBooking(from: Browser): Promise<number> {
  // the region's prices come with the time, and the weight band is chosen with the reward
  const price = '[role=radio]:first-of-type em:not(:empty)'
  const address = '[src*=icon_dz] + span b'
  // Matches only when the address, a price and a pressed weight band are all there, so the time
  // ends with the slowest of them.
  const filledForm = `.page:has(${address}):has(${price}):has(.bands [aria-pressed=true])`
  const body = new URLSearchParams('action=login&username=luniao&password=luniao123')
  const answer = await fetch(`${server.address}/api/app/member.php`, { method: 'POST', body })
  // The login is done once, outside the timing, and its data goes into the storage of every
  // round's context.
  const user = JSON.stringify((await answer.json()).data)
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    const { page } = await openSlowly(from, app.address, user)
    times.push(await tap(page, '.page:not(.covered) .centre', filledForm))
    await page.context().close()
  }
  return median(times)
}

/**
 * Opens a page in a context of its own, with empty caches. The caller has to close that context.
 */
async function openSlowly(from: Browser, address: string, user?: string) {
  const storageState = withoutGuide(address)
  if (user) storageState.origins[0].localStorage.push({ name: 'key', value: user })
  const context = await from.newContext({ viewport: { width: 390, height: 844 }, storageState })
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  // Slowing starts before the page is opened, so that loading is slowed as well.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await session.send('Performance.enable')
  await page.goto(address, { waitUntil: 'networkidle' })
  return { page, session }
}

/** Taps something and gives the milliseconds until the next page has been drawn. */
async function tap(page: Page, button: string, next: string): Promise<number> {
  // a busy machine is quiet for a while before the page has come
  await page.locator(button).first().waitFor({ state: 'attached' })
  // The clock runs inside the page, so the way between this process and the browser doesn't count.
  return page.evaluate(
    async ([from, to]) => {
      const start = performance.now()
      document.querySelector<HTMLElement>(from)!.click()
      while (!document.querySelector(to)) {
        if (performance.now() - start > 20_000) throw new Error(`${to} has not come`)
        // Gives the page's own work a turn between two looks; a loop without a pause would block
        // the very change it waits for.
        await new Promise((resolve) => setTimeout(resolve))
      }
      // A frame callback runs before the frame is painted, so the timeout after it is what lets
      // the painting in.
      await new Promise(requestAnimationFrame)
      await new Promise((resolve) => setTimeout(resolve))
      return performance.now() - start
    },
    [button, next],
  )
}

/** When the largest thing on the first screen was drawn: what people wait for. */
function measureLargest(page: Page): Promise<number> {
  return page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        // The browser reports a new entry whenever something larger is painted, so the last one is
        // the largest. Buffered entries include those from before the observer existed.
        new PerformanceObserver((list) => resolve(list.getEntries().at(-1)!.startTime)).observe({
          type: 'largest-contentful-paint',
          buffered: true,
        })
      }),
  )
}

function measureShift(page: Page): Promise<number> {
  return page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        let sum = 0
        new PerformanceObserver((list) => {
          for (const entry of list.getEntries()) sum += (entry as never as { value: number }).value
        }).observe({ type: 'layout-shift', buffered: true })
        // A page without shifts never calls the observer, so a timer ends the wait, and the sum is
        // then 0.
        setTimeout(() => resolve(sum), 100)
      }),
  )
}

async function countMemory(session: CDPSession): Promise<Record<string, number>> {
  // Collecting first leaves out objects that nothing holds any more, which would otherwise count
  // as growth.
  await session.send('HeapProfiler.collectGarbage')
  const { metrics } = await session.send('Performance.getMetrics')
  return Object.fromEntries(metrics.map(({ name, value }) => [name, value]))
}

function readAddress(): number {
  // The text is filled up to 200 characters by repeating the street. This runs once, in this
  // process and unslowed, so the figure includes whatever the parser does on first use.
  const text = '收货人：张三，手机号码：86-13800000001，所在地区：广东省 东莞市 虎门镇，详细地址：'
  const start = performance.now()
  AddressParse.getCitydata(text.padEnd(200, '太沙路与连升路交叉口向北二百米'), regions)
  return performance.now() - start
}

function median(values: number[]): number {
  // Sorts the given array itself. Of seven values it takes index 3, the fourth smallest.
  return values.sort((first, second) => first - second)[Math.floor(values.length / 2)]
}
