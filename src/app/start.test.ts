/*
 * Checks two things that happen at the app's start: merging the reward settings into
 * `globalState`, and following a deep link from the page's address. The settings tests call
 * `applyRewardSettings` with a chosen time, while the link test goes through `onLaunchArguments`,
 * so that the removal of the link is tested too.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { globalState } from '@/common/state'
import { onLaunchArguments } from '@/platform/device'
import { open, switchTab } from '@/platform/pages'
import { followLink } from './deepLink'
import { applyRewardSettings } from './rewardSettings'

test('settings that the service leaves out keep their values', () => {
  const bands = globalState.weight_setting
  // `weight_setting` is sent as null and `clothes_base_heart` not at all; both must keep their
  // values.
  const sent = JSON.parse('{"clothes_base_credit":12,"gray":1,"weight_setting":null}')
  applyRewardSettings(sent, new Date())
  expect(globalState.integral).toMatchObject({ clothes_base_credit: 12, clothes_base_heart: 4 })
  expect([globalState.filterflag, globalState.weight_setting]).toEqual([1, bands])
})

test.each([
  [new Date(2021, 10, 11, 12), 20, true],
  [new Date(2021, 10, 12), 10, false],
])('coins count double only within their two days: %s', (now, coins, isDouble) => {
  applyRewardSettings({ clothes_base_credit: 10 }, now)
  expect([globalState.integral.clothes_base_credit, globalState.Bubble]).toEqual([coins, isDouble])
})

test('a deep link carries JSON or pairs, and acts once', () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  // A URL object serves as the location, and `replaceState` writes back to it, so the test can see
  // the link vanish from the address.
  const address = new URL('http://localhost/')
  vi.stubGlobal('location', address)
  vi.stubGlobal('history', {
    replaceState: (_: unknown, __: string, next: URL) => (address.href = next.href),
  })
  const enter = (link: string, isEncoded = false) => {
    address.searchParams.set('link', `qinglun://${isEncoded ? link : encodeURIComponent(link)}`)
    onLaunchArguments(followLink)
    // before a question adds an entry to the history, from which the link would come back
    expect(address.search).toBe('')
    // The second call finds no link any more; the exact call counts below would fail if it acted
    // again.
    onLaunchArguments(followLink)
    vi.runAllTimers()
  }

  enter('{"fun":"navt","path":"/pages/good/good?itemid=5"}')
  expect(open).toHaveBeenCalledExactlyOnceWith('/pages/good/good', { itemid: '5' })
  enter('fun=index&channelId=abc')
  expect(switchTab).toHaveBeenCalledExactlyOnceWith('/pages/index/index')
  expect(globalState.channelId).toBe('abc')

  // an address in the link keeps what is encoded in it
  const page = 'https://a.cn/?b=1&c=2'
  const route = `/pages/url/url?urlid=${encodeURIComponent(page)}`
  // The plain path holds a slash and is kept as it is; the encoded one holds neither slash nor
  // question mark and is decoded once. Both end as the same route, with `urlid` still encoded.
  for (const path of [route, encodeURIComponent(route)]) {
    enter(`fun=navt&path=${path}`, true)
    expect(open).toHaveBeenLastCalledWith('/pages/url/url', { urlid: page })
  }
  enter(`fun=urlclick&path=${encodeURIComponent(page)}`, true)
  expect(open).toHaveBeenLastCalledWith('/pages/url/url', { urlid: page, titleColor: '' })
})
