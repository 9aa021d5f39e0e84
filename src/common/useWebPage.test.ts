/*
 * Checks the address that a member page shows: empty while nobody is logged in, with the name
 * added after a login, and without the name when a link leads to a foreign host. `show` plays
 * leaving the page and coming back.
 */
import { expect, test } from 'vitest'
import { back, open } from '@/platform/pages'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { globalState } from './state'
import { useMemberWebPage } from './useWebPage'

const openMemberPage = (query: Record<string, string>, isFromLink = false) =>
  openPage(() => useMemberWebPage((address, name) => `${address}?${name}`), query, isFromLink)

test('a guest is sent to the login once; back without one, the page closes', async () => {
  const { logic, show } = openMemberPage({ urlid: 'https://a.cn' })
  expect(open).toHaveBeenCalledExactlyOnceWith('/pages/login/login', undefined)
  expect(logic.src.value).toBe('')

  await show(false)
  await show(true)
  expect(open).toHaveBeenCalledOnce()
  expect(back).toHaveBeenCalledOnce()

  await show(false)
  await logIn()
  await show(true)
  expect(logic.src.value).toBe('https://a.cn?luniao')
})

test('a scene stands for all values of the page', async () => {
  await logIn()
  // The query names two pages, and the scene wins. Its value is decoded, so `%3Fb%3D1` becomes
  // `?b=1` before the name is added.
  const scene = 'urlid=https%3A%2F%2Fa.cn%2F%3Fb%3D1&channelId=c7'
  const { logic } = openMemberPage({ urlid: 'https://other.cn', scene })
  expect([logic.src.value, globalState.channelId]).toEqual(['https://a.cn/?b=1?luniao', 'c7'])
})

// In the third row `localhost` stands before the `@`, so it is user info and the host is `a.cn`:
// the name stays out.
test.each([
  ['https://a.cn/x', false, 'https://a.cn/x?luniao'],
  ['https://a.cn/x', true, 'https://a.cn/x?'],
  ['http://localhost@a.cn/x', true, 'http://localhost@a.cn/x?'],
  ['http://localhost/web/x', true, 'http://localhost/web/x?luniao'],
])('%s, from a link: %s, opens as %s', async (urlid, isFromLink, address) => {
  await logIn()
  expect(openMemberPage({ urlid }, isFromLink).logic.src.value).toBe(address)
})
