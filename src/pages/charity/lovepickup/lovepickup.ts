/*
 * Feeds a page with two parts: the projects the user has helped and a ranking by hearts. The
 * helped projects come as one answer of the user's own. The ranking is fetched whole with the
 * first page of rows, kept in ranking, and cut into pages from there. Showing the page refreshes
 * the rows, and another user clears the ranking.
 */
import { ref, shallowRef } from 'vue'
import type { UnreadList } from '@rules/codes'
import { pointReport } from '@/common/api'
import { askListPart } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { post } from '@/common/request'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { usePagedList } from '@/common/usePagedList'
import { onOtherUser } from '@/common/user'
import { signed, who } from '@/common/who'
import { onShow, usePage } from '@/platform/page'

type Figure = number | string

export interface RankRow {
  itemid: Figure
  /** the rank, from 1 */
  sort_id: Figure
  username: string
  truename: string
  /** "heart", or anything else for coins */
  type: string
  data: Figure
}

/**
 * Holds the rows of the ranking and, apart from them, the user's own row.
 */
interface Ranking {
  sort?: UnreadList<RankRow>
  usersort?: RankRow
}

export interface HelpedProject {
  type: 'crowd' | 'sell' | 'zz' | 'animal'
  mallid: string
  thumb: string
  title: string
  /** pickups for an animal, and their kilograms */
  counts?: Figure
  amounts?: Figure
  credit_counts?: Figure
  credit_amounts?: Figure
  heart_counts?: Figure
  heart_amounts?: Figure
}

interface Hub {
  heart?: Figure
  participate_num?: Figure
  project_num?: Figure
  data?: UnreadList<HelpedProject>
}

const step = 10

export function useLovepickup() {
  const { query } = usePage()
  pointReport('heart_gy_browse,heart_gy_browse_unique')

  // Type '1' in the address opens the second part; other values or none open the first.
  const tab = ref(query.type === '1' ? 1 : 0)
  const ranking = shallowRef<Ranking>()
  const {
    answer: hub,
    hasFailed,
    refusal,
    load,
  } = useOwnAnswer(() => askListPart<Hub>('heart/usercrowdlist', signed('username')))

  /** The service gives the whole ranking at once. */
  async function askRanking(): Promise<void> {
    const request = { type: 'heart', ...who('username') }
    // A failed request keeps the ranking there was, so the rows do not vanish.
    const found = await askListPart<Ranking>('weapp/sportsteps', request, { send: post })
    ranking.value = found ?? ranking.value
  }
  const rows = usePagedList(
    async (page) => {
      // Later pages reuse the ranking of the first, which keeps them from one and the same state:
      // page 2 is slice(10, 20). Without a ranking the result is undefined, not an empty page.
      if (page === 1) await askRanking()
      return ranking.value && readList(ranking.value.sort).slice((page - 1) * step, page * step)
    },
    { pageSize: step },
  )
  onShow(rows.refresh)
  // The ranking holds the row of the user it was asked for, which must not stay for somebody else.
  onOtherUser(() => (ranking.value = undefined))

  return { tab, hub, hasFailed, refusal, load, ranking, rows }
}
