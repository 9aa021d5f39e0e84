import { readdirSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { people, person } from '../service/core/people'
import { logIn, openApp, reload } from './openApp'

const data = ['{}', '[]', '""', 'null'].map((value) => `{"isSucess":true,"data":${value}}`)
const mobile = '13912345678'
const strangers = people.map((one) => person(one).passport).join('|')
/** Answers as usual, but with other names. */
const renamed: Record<string, [names: RegExp, renamed: string]> = {
  'no names': [/"(passport|truename|buyer|nickname|name)":"[^"]*"/g, '"$1":null'],
  'mobile numbers as names': [new RegExp(`"(${strangers})"`, 'g'), `"${mobile}"`],
}
const answers = [...data, '<html></html>', ...Object.keys(renamed)]

async function change(answer: Response, body: string): Promise<Response> {
  if (!renamed[body]) return body ? new Response(body) : answer
  const text = (await answer.text()).replace(...renamed[body])
  // the signature belongs to the names
  return new Response(text.replace(/"sign":"\w+"/, '"sign":""'), answer)
}

/** Follows what the app asks for; the function given back waits until all of it has come and is drawn. */
function followRequests(app: Page) {
  const running = new Set<unknown>()
  /** since the last wait */
  let asked = 0
  app.on('request', (request) => {
    // what an earlier document asked for ends with it
    if (request.isNavigationRequest() && request.frame() === app.mainFrame()) running.clear()
    if (['fetch', 'script'].includes(request.resourceType())) running.add(request)
    if (request.resourceType() === 'fetch') asked++
  })
  app.on('requestfinished', (request) => running.delete(request))
  app.on('requestfailed', (request) => running.delete(request))
  const draw = () => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)))
  return async () => {
    let wasQuiet = false
    while (!wasQuiet || running.size) {
      wasQuiet = !running.size
      await app.evaluate(draw)
      await app.evaluate(draw)
      if (asked > 100) throw new Error(`It asks without end at ${app.url()}`)
    }
    asked = 0
  }
}

const areas = readdirSync('src/pages')

test.concurrent.for(areas)(
  'whatever the service answers, every page of %s can be used',
  async (area, { onTestFinished }) => {
    let body = ''
    const respond = (answer: Response) => change(answer, body)
    const app = await openApp('/#/pages/login/login', {}, { respond, onTestFinished })
    await logIn(app)
    await app.waitForURL(/index\/index/)
    const faults: string[] = []
    let place = ''
    const note = (fault: string) => faults.push(`${place}: ${fault}`)
    app.on('pageerror', (error) => note(error.message))
    app.on('console', (message) => message.type() === 'error' && note(message.text()))

    // of the people in the answers, users see the whole number only of those whom they have invited
    const odd = RegExp(
      `.*(NaN|undefined|null|\\[object${area === 'referral' ? '' : `|${mobile}`}).*`,
    )
    const settle = followRequests(app)
    for (body of answers) {
      // pages that stay open keep what came before
      await reload(app)
      for (const name of readdirSync(`src/pages/${area}`)) {
        place = `${name}, answered ${body}`
        await app.evaluate((hash) => (location.hash = hash), `/pages/${name}/${name}`)
        await settle()
        const text = await app.evaluate(() => document.body.innerText)
        const [line] = odd.exec(text) ?? []
        if (line) note(line)
      }
    }
    expect(faults).toEqual([])
  },
)
