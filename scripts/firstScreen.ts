import { gzipSync } from 'node:zlib'
import type { Page } from 'playwright-core'

/** Kilobytes of code and styles, compressed, that a page has loaded so far. */
export async function measureFiles(page: Page): Promise<{ code: number; styles: number }> {
  const names = await page.evaluate(() =>
    performance.getEntriesByType('resource').map((entry) => entry.name),
  )
  const size = async (ending: string) => {
    const files = names.filter((name) => new URL(name).pathname.endsWith(ending))
    const texts = await Promise.all(files.map(async (name) => (await fetch(name)).text()))
    return texts.reduce((sum, text) => sum + gzipSync(text).length, 0) / 1024
  }
  return { code: await size('.js'), styles: await size('.css') }
}
