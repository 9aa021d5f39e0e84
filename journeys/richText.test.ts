/*
 * Bundles the app's HTML cleaner by itself and runs it in a real page, since its result depends on
 * how a browser reads HTML.
 */
import { build, type Rolldown } from 'vite'
import { expect, test } from 'vitest'
import { openApp } from './openApp'

test('HTML from outside keeps its text and loses all that could act', async () => {
  // The bundle stays in memory; as an `iife` it sets the global `cleaner` once it is evaluated in
  // the page.
  const [{ output }] = (await build({
    logLevel: 'warn',
    build: {
      write: false,
      lib: {
        entry: 'src/components/content/rich-text/cleanHtml.ts',
        formats: ['iife'],
        name: 'cleaner',
      },
    },
  })) as Rolldown.RolldownOutput[]
  const page = await openApp()
  await page.evaluate(output[0].code)
  const clean = (html: string) =>
    page.evaluate((text) => (window as never as Cleaner).cleaner.cleanHtml(text), html)

  expect(await clean('<p style="color:red">鹭<img src="a.png" onerror="alert(1)"></p>')).toBe(
    '<p style="color:red">鹭<img src="a.png"></p>',
  )
  for (const hostile of [
    '<script>alert(1)</script>',
    '<a href="javascript:alert(1)">x</a>',
    '<iframe src="https://a.cn"></iframe>',
    '<form action="https://a.cn"><input name="password"></form>',
    '<svg><animate onbegin="alert(1)" attributeName="x"></svg>',
    '<style>body{display:none}</style>',
  ]) {
    // The link may keep its text but not its `href`; otherwise nothing may remain, not even the
    // text inside a script or style.
    expect(await clean(hostile)).toMatch(/^(<a>x<\/a>)?$/)
  }
})

interface Cleaner {
  cleaner: { cleanHtml: (html: string) => string }
}
