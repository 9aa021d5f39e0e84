/*
 * Checks how a task's method becomes a command and a target for `trans`.
 */
import { expect, test } from 'vitest'
import { readTaskLink } from './taskLink'

// Without a slash the digits pick a tab, counted from 0: 'tab4' gives 'my'. 'a1b2' gives 12, which
// is no tab, so the method itself stays the command.
test.each([
  ['../yuyue/yue_win', '', 'navt /pages/yuyue/yuyue'],
  ['../qiandao/qiandao_win', 'x', 'navt /pages/qiandao/qiandao'],
  ["widget://html/mall')", '', 'navt /pages/mall/mall'],
  ['2', '', 'quanzi '],
  ['tab4', '', 'my '],
  ['urlclick', 'https://a.cn', 'urlclick https://a.cn'],
  ['a1b2', '', 'a1b2 '],
])('the method %s leads to %s', (method, url, expected) => {
  const { command, target } = readTaskLink({ method, url })!
  expect(`${command} ${target}`).toBe(expected)
})

test('a done task, or one that names no page, leads nowhere', () => {
  expect(readTaskLink({ method: '../mall' })).toBeUndefined()
  expect(readTaskLink({ method: '2', is_done: '1' })).toBeUndefined()
})
