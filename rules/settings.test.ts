import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { pageSettings, readSettings, settingsTable } from './settings'

test('the README names settings as they are', () => {
  const rows = readFileSync('README.md', 'utf8').matchAll(/^\| `([A-Z\d_]+)` +\| (?:`(.*?)`)? /gm)
  const named = [...rows].map(([, variable, value = '']) => [variable, value])
  expect(named).not.toEqual([])
  expect(Object.values(settingsTable)).toEqual(expect.arrayContaining(named))
})

test('the page gets none of what only the server reads', () => {
  expect(pageSettings(readSettings({ SMS_CODE: 'secret' }))).not.toHaveProperty('smsCode')
})
