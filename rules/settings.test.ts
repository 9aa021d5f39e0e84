import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { pageSettings, readSettings, settingsTable } from './settings'

test('the README lists every setting with its value', () => {
  const readme = readFileSync('README.md', 'utf8').replaceAll(/ +/g, ' ')
  for (const { variable, value } of Object.values(settingsTable)) {
    expect(readme).toContain(`| \`${variable}\` | ${value && `\`${value}\` `}|`)
  }
})

test('the page gets none of what only the server reads', () => {
  expect(pageSettings(readSettings({ SMS_CODE: 'secret' }))).not.toHaveProperty('smsCode')
})
