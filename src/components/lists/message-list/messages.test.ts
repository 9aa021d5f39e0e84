/*
 * Checks where the links of messages lead, and how a message list copes with refused answers. The
 * link cases go through `goTo` and read the page from the mocked `open`.
 */
import { expect, test, vi } from 'vitest'
import { pageEntry } from '@/common/page-table'
import { open } from '@/platform/pages'
import { logIn } from '@/testing/logIn'
import { goTo, useMessages } from './messages'

/** The page that a message's link leads to. */
function follow(link: string): string {
  goTo({ app_url: link, itemid: '7' })
  // `goTo` returns nothing, so the target is taken from the latest `open` call; a route that the
  // page table doesn't know counts as "nothing".
  const [route, query = {}] = vi.mocked(open).mock.lastCall!
  return pageEntry(route) ? [route, ...Object.values(query)].join(' ').trim() : 'nothing'
}

test.each([
  ['', '/pages/message/message 7'],
  ['home1', '/pages/index/index'],
  ['home2', '/pages/quanzi/quanzi'],
  ['home3', '/pages/yuyue/yuyue'],
  ['home5', '/pages/my/my'],
  ['../good/good_win', '/pages/good/good'],
  ['../../mall/mall_FRM', '/pages/mall/mall'],
  ['Widget://HTML/mall/mall_win', '/pages/mall/mall'],
  ['/pages/good/good?itemid=12', '/pages/good/good 12'],
  ['/pages/old/mall', '/pages/mall/mall'],
  ['https://example.com/a?b=1', '/pages/url/url https://example.com/a?b=1'],
  ['javascript:alert(1)', 'nothing'],
  ['//example.com/a', 'nothing'],
  ['home6', 'nothing'],
])('the link %j opens %s', (link, page) => {
  expect(follow(link)).toBe(page)
})

test('a refused list is a failure, and can be asked for again; what came is shown', async () => {
  await logIn()
  const list = useMessages('3')
  vi.mocked(fetch).mockResolvedValueOnce(Response.json({ isSucess: false, message: '系统繁忙' }))
  await list.more()
  expect([list.status.value, list.items.value]).toEqual(['failed', []])
  await list.more()
  expect(new Set(list.items.value.map(({ type }) => String(type)))).toEqual(new Set(['3']))

  // This answer is flagged as refused like the one above, but it carries data, and with `byData`
  // the messages count in spite of the flag.
  const answer = { isSucess: false, data: [{ itemid: '9', type: '3' }] }
  vi.mocked(fetch).mockResolvedValueOnce(Response.json(answer))
  await list.refresh()
  expect(list.items.value).toEqual(answer.data)
})
