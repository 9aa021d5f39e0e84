/*
 * Checks what a medal offers, which medal and group the detail page marks, and which page a medal
 * leads to. The offers are tested on the plain function with a fixed time, the rest through the
 * opened page. All page tests get the same three groups, holding two, one and two medals.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { open } from '@/platform/pages'
import { openPage } from '@/testing/openPage'
import { useMyzsDetail } from './myzsDetail'
import { medalOffer } from './offer'

const yesterday = '2026-12-21'
const today = '2026-12-22'

// A lit medal can be shared even after its end, and an unlit one can still be earned on its last
// day. Kinds come as numbers or as text.
test.each([
  [{ isget: 1, mid: 7, end: yesterday }, 'share'],
  [{ isget: '1', mid: '12' }, 'share'],
  [{ isget: 0, mid: '7', end: yesterday }, 'gone'],
  [{ isget: 0, mid: 7, end: today }, 'earn'],
  [{ isget: 0, mid: 7 }, 'earn'],
  [{ isget: 0, mid: 12 }, 'partner'],
  [{ isget: 0, mid: 3 }, 'gone'],
  [{ isget: 0, mid: '11' }, 'gone'],
  [{ isget: 0, mid: 1 }, undefined],
  [{ isget: 0, mid: 4 }, undefined],
  [{ isget: 0, mid: 6 }, 'earn'],
])('a medal %j offers: %s', (medal, offer) => {
  expect(medalOffer(medal, Date.parse('2026-12-22T12:00:00'))).toBe(offer)
})

const medal = (itemid: string) => ({ itemid, mid: 2, isget: 0 })
const sort = [
  { title: 'a', lists: [medal('1'), medal('2')] },
  { title: 'b', lists: [medal('3')] },
  { title: 'c', lists: [medal('4'), medal('5')] },
]

beforeEach(() => {
  // A new response is built for each call, because a body can be read only once.
  vi.mocked(fetch).mockImplementation(async () => Response.json({ isSucess: true, data: { sort } }))
})

test('the marked group is that of the medal shown, also behind a group of one', async () => {
  const { logic, show } = openPage(useMyzsDetail, { navIndex: '2', navitemid: '5' })
  await vi.waitFor(() => expect(logic.modelInfo.value?.itemid).toBe('5'))
  // Places count through all groups in one row: 0 and 1 lie in the first group, 2 in the second, 3
  // and 4 in the third.
  const groups = [4, 3, 2, 1].map((place) => {
    logic.modelIndex.value = place
    return logic.currentTabIndex.value
  })
  expect(groups).toEqual([2, 2, 1, 0])

  logic.switchTab(2)
  expect(logic.modelInfo.value?.itemid).toBe('4')
  await show(false)
  await show(true)
  // The expected medal is already on screen, so there is no change to wait for; the pause gives a
  // late answer time to replace it wrongly.
  await new Promise((resolve) => setTimeout(resolve, 5))
  expect(logic.modelInfo.value?.itemid).toBe('4')
})

test.each([
  ['/pages/mall/mall?from=qiandao', '/pages/mall/mall'],
  ['../qiandao/qiandao_win', '/pages/qiandao/qiandao'],
  ['/pagesMilepost/index/index', '/pages/MilepostIndex/MilepostIndex'],
  ['/pages/yuyue/yuyue', '/pages/yuyue/yuyue'],
])('a medal is earned at %s', (url, route) => {
  const { logic } = openPage(useMyzsDetail)
  logic.ntrans({ ...medal('1'), method: 'navt', url } as never)
  expect(vi.mocked(open).mock.calls[0][0]).toBe(route)
})
