/*
 * Takes the list of loaded files from the page's own timing, then fetches each again from Node and
 * compresses it by itself. The sizes are thus computed here, whatever compression the server used.
 */
import { gzipSync } from 'node:zlib'
import type { Page } from 'playwright-core'

/** Kilobytes of code and styles, compressed, that the first screen has needed. */
export async function measureFiles(page: Page): Promise<{ code: number; styles: number }> {
  const names = await page.evaluate(() => {
    // Without this mark, all files loaded so far count.
    const [end] = performance.getEntriesByName('first screen')
    const files = performance.getEntriesByType('resource')
    return files.filter((file) => !end || file.startTime < end.startTime).map(({ name }) => name)
  })
  const size = async (ending: string) => {
    // The path alone is compared, so a query after the name does no harm.
    const files = names.filter((name) => new URL(name).pathname.endsWith(ending))
    const texts = await Promise.all(files.map(async (name) => (await fetch(name)).text()))
    return texts.reduce((sum, text) => sum + gzipSync(text).length, 0) / 1024
  }
  return { code: await size('.js'), styles: await size('.css') }
}
