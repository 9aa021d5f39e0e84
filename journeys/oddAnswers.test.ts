import { readdirSync } from 'node:fs'
import { expect, test } from 'vitest'
import { logIn, openApp } from './openApp'

const areas = readdirSync('src/pages')
const names = areas.flatMap((area) => readdirSync(`src/pages/${area}`))

/** Opens every page there is while the service gives the same odd answer to all, and tells what broke. */
async function openAll(body: string): Promise<string[]> {
  const app = await openApp('/#/pages/login/login')
  await logIn(app)
  await app.waitForURL(/index\/index/)
  await app.route('**/api/app/**', (route) => route.fulfill({ body }))
  const faults: string[] = []
  let name = ''
  const note = (fault: string) => faults.push(`${name}: ${fault}`)
  app.on('pageerror', (error) => note(error.message))
  app.on('console', (message) => message.type() === 'error' && note(message.text()))
  for (name of names) {
    await app.evaluate((hash) => (location.hash = hash), `/pages/${name}/${name}`)
    await app.waitForTimeout(300)
    const text = await app.evaluate(() => document.body.innerText)
    const odd = /.*(NaN|undefined|null|\[object).*/.exec(text)
    if (odd) note(odd[0])
  }
  return faults
}

test('whatever the service answers, every page can be used', { timeout: 90_000 }, async () => {
  const answers = ['{}', '[]', '""', 'null'].map((data) => `{"isSucess":true,"data":${data}}`)
  const faults = await Promise.all([...answers, '<html></html>'].map(openAll))
  expect(faults.flat()).toEqual([])
})
