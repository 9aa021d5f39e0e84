/*
 * Feeds the page of teams: a paged list by category, newest or most popular first, and a separate
 * row of star teams. The list reads tab and currentSort when it asks for a page, so choose and
 * sort set these first and then restart it. Showing the page refreshes the list without changing
 * either.
 */
import { ref, shallowRef } from 'vue'
import { pointReport } from '@/common/api'
import { askList } from '@/common/askService'
import type { TeamRow } from '@/common/charity/teamRows'
import { loadOnShow } from '@/common/loadOnShow'
import { usePagedList } from '@/common/usePagedList'
import { signed } from '@/common/who'
import { onShow, usePage } from '@/platform/page'

/** The categories in the order of their tabs, as the service numbers them. */
export const categories: [code: string, name: string][] = [
  ['4', '品牌'],
  ['1', '企业'],
  ['2', '高校'],
  ['3', '爱心组织'],
]

export function useStar() {
  const { query } = usePage()
  pointReport('ymd_team_browse,ymd_team_browse_unique')

  const tab = ref(query.tab || '4')
  const currentSort = ref<'new' | 'hot'>('new')
  const teams = usePagedList<TeamRow>(
    async (page) => {
      // the most popular ones are a single page
      if (page > 1 && currentSort.value === 'hot') return []
      const request = { ...signed('username'), page, sort: currentSort.value, type: tab.value }
      return askList('promotionstar/list', { ...request, version: 2 }, { loading: '加载中' })
    },
    { pageSize: 10 },
  )
  onShow(teams.refresh)

  const starList = shallowRef<TeamRow[]>([])
  loadOnShow(
    () => askList<TeamRow>('promotionstar/starlist', { ...signed('username'), is_home: 1 }),
    (found) => {
      // An empty answer leaves the teams that are already shown.
      if (found.length) starList.value = found
    },
  )

  function choose(code: string): void {
    // Tapping the open tab again changes nothing, so the sorting and the loaded pages stay.
    if (code === tab.value) return
    tab.value = code
    // Each newly chosen category starts with the newest teams, even if the last one was sorted by
    // popularity.
    currentSort.value = 'new'
    void teams.restart()
  }

  function sort(): void {
    currentSort.value = currentSort.value === 'new' ? 'hot' : 'new'
    void teams.restart()
  }

  return { tab, currentSort, teams, starList, choose, sort }
}
