import { computed, ref, watch } from 'vue'
import { myShare } from '@/common/api'
import { askMedals, type Medal } from '@/common/achievements/medals'
import type { Route } from '@/common/page-table'
import { usePartnerCentre } from '@/common/referral/partner'
import { open, trans } from '@/common/routes'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { usePage } from '@/platform/page'

/** Pages that the service names by a part of their older addresses; the first that fits counts. */
const destinations: [part: string, route: Route][] = [
  ['mall', '/pages/mall/mall'],
  ['qiandao', '/pages/qiandao/qiandao'],
  ['lovepickup', '/pages/lovepickup/lovepickup'],
  ['pagesMilepost', '/pages/MilepostIndex/MilepostIndex'],
  ['lnzCome', '/pages/lnzCome/lnzCome'],
]

const shareTitle = '看！我又解锁了一枚勋章！旧衣环保回收，每一次善行都值得被铭记。'

export function useMyzsDetail() {
  const { query } = usePage()
  /** the medal to show once the list has come */
  let navitemid = query.navitemid

  const { answer, hasFailed, refusal, load } = useFreshAnswer(askMedals)
  const sortGroup = computed(() => answer.value?.sort ?? [])
  /** all medals, group after group, and the place of the one on screen */
  const modelAll = computed(() =>
    sortGroup.value.flatMap(({ lists }, group) => lists.map((medal) => ({ ...medal, group }))),
  )
  const modelIndex = ref(0)
  const modelInfo = computed(() => modelAll.value.at(modelIndex.value))
  const currentTabIndex = computed(() => modelInfo.value?.group ?? 0)

  watch(modelAll, (medals) => {
    if (!navitemid || !medals.length) return
    const place = medals.findLastIndex(({ itemid }) => String(itemid) === navitemid)
    modelIndex.value = Math.max(0, place)
    navitemid = ''
  })

  /** Shows the first medal of a group. */
  function switchTab(group: number): void {
    if (group === currentTabIndex.value) return
    modelIndex.value = Math.max(
      0,
      modelAll.value.findIndex((medal) => medal.group === group),
    )
  }

  /** Leads to where a medal can be earned. */
  function ntrans({ method, url = '' }: Medal): void {
    const found = destinations.find(([part]) => url.includes(part))
    if (found) void open(found[1])
    else trans(method, url)
  }

  return {
    sortGroup,
    modelAll,
    modelIndex,
    modelInfo,
    currentTabIndex,
    hasFailed,
    refusal,
    load,
    switchTab,
    ntrans,
    gohhr: usePartnerCentre(),
    goQz: ({ thumb1 }: Medal) => open('/pages/fatie/fatie', { cj_url: thumb1 }),
    SharePicture: ({ thumb1 }: Medal) =>
      myShare('pagesalso/myzsDetail/myzsDetail', shareTitle, '', thumb1, 0, 1),
  }
}
