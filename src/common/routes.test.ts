/*
 * Checks how old page names, commands and links become calls of the platform's `open` and
 * `switchTab`, and how a tapped advertisement becomes a `fetch`. Those three are mocks, and the
 * checks that nothing was called hold only when the calls of earlier tests have been cleared.
 */
import { expect, test, vi } from 'vitest'
import { open, switchTab } from '@/platform/pages'
import { modernPath, openLink, trans, urlclick } from './routes'

// With three segments the last one names the page: '../../a/b' becomes '/pages/a/b', then
// '/pages/b/b'. Its query goes too, unless the last two segments are already equal.
test.each([
  ['widget://html/mall/mall_win', '/pages/mall/mall'],
  ['../jilu/jilu_frm', '/pages/jilu/jilu'],
  ['good_win?itemid=123', '/pages/good/good?itemid=123'],
  ['gjzdraw_win', '/pages/gjzdraw/gjzdraw'],
  ['/pages/mall', '/pages/mall/mall'],
  ['/pages/news/show?itemid=5', '/pages/show/show'],
  ['/pages/mall/mall?x=1', '/pages/mall/mall?x=1'],
  ["allever('../qiandao/qiandao_win')", '/pages/qiandao/qiandao'],
  ['allever(no quotes)', ''],
  ['../../a/b', '/pages/b/b'],
  ['pages/yuyue/yuyue', '/yuyue/yuyue/yuyue'],
  ['？', ''],
])('an older path: %s', (older, route) => {
  expect(modernPath(older)).toBe(route)
})

// 'banner' is no command, so 'home3' is looked up among the tab names. The encoded address is
// split from its query before decoding, which keeps its '&d' inside `urlid`; `urlzx` gets no
// colour from `trans`.
test.each([
  [
    ['navt', '/pages/good/good?itemid=5&name=%E9%B9%AD'],
    '/pages/good/good',
    { itemid: '5', name: '鹭' },
  ],
  [['banner', 'home3'], '/pages/yuyue/yuyue', {}],
  [['', 'widget://html/mall/mall_win'], '/pages/mall/mall', {}],
  [
    ['urlclick', 'https://a.cn/b?c=1&d=2', '', '#fff'],
    '/pages/url/url',
    { urlid: 'https://a.cn/b?c=1&d=2', titleColor: '#fff' },
  ],
  [
    ['urlzx', 'https%3A%2F%2Fa.cn%2Fb%3Fc%3D1%26d', '', '#fff'],
    '/pages/urlzx/urlzx',
    { urlid: 'https://a.cn/b?c=1&d', titleColor: '' },
  ],
])('the command %j', (command, route, query) => {
  trans(...(command as [string]))
  expect(open).toHaveBeenLastCalledWith(route, query)
})

test('the community opens with its tab', () => {
  trans('quanzi', '', '2')
  expect(switchTab).toHaveBeenLastCalledWith('/pages/quanzi/quanzi', { tab: '2' })
})

// Any `fun` that isn't empty counts as a command here, even 'banner', which `trans` doesn't know.
test('a tapped advertisement is reported, one without a command is not', () => {
  trans('', '', '', '', '12')
  expect(fetch).not.toHaveBeenCalled()
  trans('banner', '', '', '', '12')
  expect(vi.mocked(fetch).mock.lastCall![0]).toMatch(
    /^\/api\/app\/ad\.php\?action=click&adid=12&appkey=\w+&merchant_id=1&sign=\w{32}$/,
  )
})

test('a link from outside opens a web page, a page of the app, or nothing', () => {
  openLink('javascript:alert(1)')
  openLink('/pages/nowhere/nowhere')
  // Must stand before the two links below, which do open something.
  expect(open).not.toHaveBeenCalled()
  openLink('/pages/mall/mall')
  urlclick('http://a.cn')
  expect(open).toHaveBeenCalledTimes(2)
})
