/*
 * Checks that a paged list goes on after a page with a single row and ends at one without data.
 * Each entry of the table opens a list, names the endpoint behind it and puts rows into the shape
 * of that endpoint's answer. One test runs over the table: it sets the answer first, then opens
 * the list and drives it through `restart` and `more`.
 */
import { expect, test } from 'vitest'
import { later, useFeed } from '@/common/community/feeds'
import { useHomePage } from '@/common/community/homePage'
import type { PagedList } from '@/common/usePagedList'
import { useMytopic } from '@/pages/community/mytopic/mytopic'
import { usePickups } from '@/pages/records/jilu/pickups/pickups'
import { useGjzlist } from '@/pages/rewards/gjzlist/gjzlist'
import { answerWith } from './calls'
import { logIn } from './logIn'
import { openPage } from './openPage'

type Rows = Record<string, string>[]

/** Lists whose pages may be short, since the operator takes out what nobody should see any more. */
const lists: Record<string, [() => PagedList<unknown>, endpoint: string, (rows: Rows) => object]> =
  {
    'a feed': [() => useFeed(later), 'club/grouplist', (rows) => rows],
    'own posts': [() => useMytopic().posts, 'club/mypublish', (rows) => rows],
    'own replies': [() => useMytopic().replies, 'club/myreply', (rows) => rows],
    milestones: [
      () => useHomePage(() => 'luniao', true).milestones,
      'homepage/show',
      (dynamic) => ({ info: {}, dynamic }),
    ],
    'lottery records': [
      () => useGjzlist().yi_list,
      'promotionhighworth/record',
      (actdata) => ({ actdata }),
    ],
    'what friends have brought': [
      () => useGjzlist().zeroFinishList,
      'promotionhighworth/zerorecord',
      (finish) => ({ finish }),
    ],
    pickups: [() => usePickups(() => {}).list, 'brand/brandorder_new', (list) => ({ list })],
  }

test.each(Object.entries(lists))(
  'a short page of %s is followed by the next one, and an empty one is the last',
  async (_, [use, endpoint, write]) => {
    await logIn()
    answerWith(endpoint, (_serve, { page = '1' }) => {
      const data = Number(page) < 3 ? write([{ itemid: page, addtime: '2026-12-24' }]) : null
      return Response.json({ isSucess: true, data })
    })
    // Pages 1 and 2 bring one row each, with the itemid "1" and "2", and page 3 brings null: two
    // items stay and the status becomes "end". A list that took one row for its last page would
    // stop at one item.
    const { logic: list } = openPage(use)
    await list.restart()
    await list.more()
    await list.more()
    expect(list.items.value).toHaveLength(2)
    expect(list.status.value).toBe('end')
  },
)
