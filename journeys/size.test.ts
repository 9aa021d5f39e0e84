import { gzipSync } from 'node:zlib'
import { expect, test } from 'vitest'
import { openApp } from './openApp'

test('the first screen stays light', async () => {
  const page = await openApp()
  await page.waitForLoadState('networkidle')
  const files = await page.evaluate(() =>
    performance.getEntriesByType('resource').map((entry) => entry.name),
  )
  const size = async (ending: string) => {
    const found = files.filter((name) => new URL(name).pathname.endsWith(ending))
    const texts = await Promise.all(found.map(async (name) => (await fetch(name)).text()))
    return texts.reduce((sum, text) => sum + gzipSync(text).length, 0) / 1024
  }
  expect(await size('.js')).toBeLessThanOrEqual(90)
  expect(await size('.css')).toBeLessThanOrEqual(15)
})
