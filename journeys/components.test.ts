/*
 * Checks single components and one question page inside a real browser. The components are bundled
 * once, and openComponent puts that script into an opened app and shows one of them with given
 * values. The image tests make their photos on a canvas, so sizes and bytes are known, and then
 * look at what the upload shows.
 */
import type { Page } from 'playwright-core'
import { build, type Rolldown } from 'vite'
import { beforeAll, expect, test } from 'vitest'
import { openApp } from './openApp'

let script: string

beforeAll(async () => {
  // Nothing is written to disk. The bundle is one self-running script that puts its exports on a
  // global named testing. NODE_ENV is replaced while building, because a browser has no process
  // object to read it from.
  const [{ output }] = (await build({
    logLevel: 'warn',
    define: { 'process.env.NODE_ENV': '"production"' },
    build: {
      write: false,
      lib: { entry: 'src/testing/showComponent.ts', formats: ['iife'], name: 'testing' },
    },
  })) as Rolldown.RolldownOutput[]
  // With a single format there is one result, and its first item holds the entry's code.
  script = output[0].code
})

/**
 * Loads the bundle into the running app before calling it, so the global exists when the component
 * is asked for.
 */
async function openComponent(name: string, values: object): Promise<Page> {
  const page = await openApp()
  await page.evaluate(script)
  // The function is sent to the browser as text and can't see variables of the test. It also takes
  // just one argument, so both values travel as a pair.
  const show = ([one, its]: [string, object]) =>
    (window as never as Testing).testing.showComponent(one, its)
  await page.evaluate(show, [name, values] as [string, object])
  return page
}

interface Testing {
  testing: { showComponent: (name: string, values: object) => void }
}

test('answers come as HTML, and nothing in them can act', async () => {
  // Script could run here through an error handler on a broken image or through a script element;
  // the second question adds a javascript link.
  const content =
    '<b>干净的都可以</b><img src="x" onerror="document.title=1"><script>document.title=1</script>'
  const list = [
    { itemid: '1', title: '<i>要求</i>？', content },
    { itemid: '2', title: '何时上门？', content: '<a href="javascript:document.title=1">看看</a>' },
  ]
  const page = await openComponent('my-questions', { list, leastOne: true })
  await page.getByText('干净的都可以').waitFor()
  // A title is plain text, so its tags show up as letters in the button's name.
  await page.getByRole('button', { name: '<i>要求</i>？' }).waitFor()
  await page.getByRole('button', { name: '何时上门？' }).click()
  await page.getByText('看看').click()
  expect(await page.locator('.answer').innerHTML()).not.toMatch(/javascript|onerror|<script/)
  // Any of the three attempts would have set the title to '1', the link when it was clicked above.
  expect(await page.title()).not.toBe('1')
})

test('an answer stays open when the phone comes back to it, and its questions come again', async () => {
  const page = await openApp('/#/pages/mobilequestion/mobilequestion')
  const question = (title: string) => page.getByRole('button', { name: title })
  await question('旧手机里的资料怎么办').click()
  // Set after the first answer has been opened, so it changes just the lists fetched from now on.
  // The real reply is passed on with a new first title, which tells a renewed list from the old
  // one.
  await page.route(/action=list/, async (route) => {
    const { data } = await (await route.fetch()).json()
    data[0].title = '旧手机里的照片怎么办？'
    await route.fulfill({ json: { isSucess: true, data } })
  })
  for (const state of ['hidden', 'visible']) {
    await page.evaluate((value) => {
      // The own property hides the browser's read-only value. It must be configurable, or the
      // second round couldn't redefine it.
      Object.defineProperty(document, 'visibilityState', { value, configurable: true })
      dispatchEvent(new Event('visibilitychange'))
    }, state)
  }
  const renewed = question('旧手机里的照片怎么办')
  // Reading the attribute waits for the button with the new title, so this is the state after the
  // list was renewed.
  expect(await renewed.getAttribute('aria-expanded')).toBe('true')
})

test('a large photo is made smaller, stored and shown', async () => {
  const page = await openComponent('my-imgUpload', {})
  const photo = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 2400, height: 1200 })
    const context = canvas.getContext('2d')!
    // Random colours in 80,000 tiles of 6 by 6 pixels compress badly, which makes the file large
    // as well as wide.
    for (let x = 0; x < 2400; x += 6) {
      for (let y = 0; y < 1200; y += 6) {
        context.fillStyle = `hsl(${Math.random() * 360} 80% 50%)`
        context.fillRect(x, y, 6, 6)
      }
    }
    // A data URL has its base64 content behind the comma.
    return canvas.toDataURL('image/jpeg').split(',')[1]
  })
  const album = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '添加图片' }).click()
  const file = { name: 'a.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(photo, 'base64') }
  await (await album).setFiles(file)
  const shown = page.getByAltText('已添加的图片')
  // Polled because the picture may still be loading; 2400 pixels of width must have become 1920.
  await expect
    .poll(() => shown.evaluate((image: HTMLImageElement) => image.naturalWidth))
    .toBe(1920)
  await page.getByRole('button', { name: '删除这张图片' }).click()
  await shown.waitFor({ state: 'detached' })
})

test('a small photo loses the place where it was taken, and stays the right way up', async () => {
  const page = await openComponent('my-imgUpload', {})
  const photo = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 60, height: 20 })
    return canvas.toDataURL('image/jpeg').split(',')[1]
  })
  // what a phone notes behind the first two bytes: it was held upright, north of the equator
  const notes =
    '/+EAQEV4aWYAAElJKgAIAAAAAgASAQMAAQAAAAYAAAAliAQAAQAAACYAAAAAAAAAAQABAAIAAgAAAE4AAAAAAAAA'
  const bytes = Buffer.from(photo, 'base64')
  // The notes go directly behind the two bytes that open a JPEG file, and the rest of the photo
  // follows unchanged.
  const buffer = Buffer.concat([
    bytes.subarray(0, 2),
    Buffer.from(notes, 'base64'),
    bytes.subarray(2),
  ])
  const album = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '添加图片' }).click()
  await (await album).setFiles({ name: 'a.jpg', mimeType: 'image/jpeg', buffer })
  const shown = page.getByAltText('已添加的图片')
  // The canvas was 60 by 20. Swapped sides show that the noted rotation has been applied.
  await expect
    .poll(() => shown.evaluate((one: HTMLImageElement) => [one.naturalWidth, one.naturalHeight]))
    .toEqual([20, 60])
  // The file is read as text: the binary parts turn to gibberish, but a plain word such as 'Exif'
  // would survive. As the note is gone, the rotation must be in the pixels themselves.
  const stored = await shown.evaluate(async (one: HTMLImageElement) =>
    (await fetch(one.src)).text(),
  )
  expect(stored).not.toContain('Exif')
})
