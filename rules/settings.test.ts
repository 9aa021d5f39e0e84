/*
 * Holds the settings table to the README and checks how environment values become settings:
 * defaults, refused numbers, a derived address, and the part that the page gets.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { pageSettings, readSettings, settingsTable } from './settings'

test('the README names settings as they are', () => {
  const rows = readFileSync('README.md', 'utf8').matchAll(/^\| `([A-Z\d_]+)` +\| (?:`(.*?)`)? /gm)
  const named = [...rows].map(([, variable, value = '']) => [variable, value])
  // An empty list would pass the comparison below, so a pattern that no longer matches has to fail
  // here.
  expect(named).not.toEqual([])
  expect(Object.values(settingsTable)).toEqual(expect.arrayContaining(named))
})

test('the page gets none of what only the server reads', () => {
  expect(pageSettings(readSettings({ SMS_CODE: 'secret' }))).not.toHaveProperty('smsCode')
})

test('an empty setting is as good as none, and one that no order could follow is refused', () => {
  expect(readSettings({ LISTEN: '', SMS_CODE: '', DATA_FILE: '' })).toEqual(readSettings({}))
  expect(readSettings({ ORDER_STEP_SECONDS: '0.5' }).orderStepSeconds).toBe('0.5')
  for (const value of ['5s', '0,5', '-5', 'Infinity']) {
    // The message must contain the refused value; 5s and 0,5 become NaN, which fails the range
    // check too.
    expect(() => readSettings({ ORDER_STEP_SECONDS: value })).toThrow(value)
  }
})

test("the operator's older pages lie on the host of its service, unless a setting names another", () => {
  const API_BASE = 'https://operator.test:8443/test/'
  expect(readSettings({}).siteBase).toBe('')
  // The origin keeps the port and drops the path.
  expect(readSettings({ API_BASE, SITE_BASE: '' }).siteBase).toBe('https://operator.test:8443')
  expect(readSettings({ API_BASE, SITE_BASE: 'https://site.test/' }).siteBase).toBe(
    'https://site.test',
  )
})
