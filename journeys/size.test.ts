/*
 * Holds the code and styles loaded by the time the network is idle to fixed limits.
 */
import { expect, test } from 'vitest'
import { measureFiles } from '../scripts/firstScreen'
import { openApp } from './openApp'

test('the first screen stays light', async () => {
  const page = await openApp()
  await page.waitForLoadState('networkidle')
  const { code, styles } = await measureFiles(page)
  expect(code).toBeLessThanOrEqual(90)
  expect(styles).toBeLessThanOrEqual(15)
})
