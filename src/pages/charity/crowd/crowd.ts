/*
 * Feeds the page of crowd projects: a paged list by tab, the club's totals and the user's balance.
 * Pages of single projects report newer numbers through the recrowd event; they are held in fresh,
 * beside the cards, by itemid. Changing the tab drops them and starts the list over. Totals and
 * balance load apart from the list.
 */
import { computed, ref, shallowRef } from 'vue'
import type { UnreadList } from '@rules/codes'
import { pointReport } from '@/common/api'
import { askList, askPart } from '@/common/askService'
import { figure } from '@/common/charity/families'
import { loadOnShow } from '@/common/loadOnShow'
import { asUser, open } from '@/common/routes'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { usePagedList } from '@/common/usePagedList'
import { signed, who } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { listen } from '@/platform/events'
import { usePage } from '@/platform/page'
import { picture } from '@/platform/settings'

type Figure = number | string

export interface CrowdCard {
  itemid: string
  title: string
  subhead: string
  thumb: string
  nowprice: Figure
  target: Figure
  supnum: Figure
  /** 1 running, 2 and 3 its target is reached, 5 its time is over */
  crowd_status: Figure
  crowd_order_record?: UnreadList<{ passport: string; amount: Figure; type: Figure }>
}

interface Totals {
  crowd_counts?: Figure
  crowd_users?: Figure
  crowd_amounts?: Figure
  /** the top picture, and the ground's red, green and blue */
  crowd_setting: [string, string]
  /** how many the user has helped */
  projects?: Figure
}

export function useCrowd() {
  const { scrollTo } = usePage()
  pointReport('heart_help_browse,heart_help_browse_unique')

  const tab = ref(0)
  // Tabs count from 0 on the page and from 1 at the service, so the first tab asks for tab 1. The
  // tab is read when a page is asked for, not when the list is set up.
  const list = usePagedList((page) =>
    askList<CrowdCard>('crowd/list', { tab: tab.value + 1, page }, { loading: '加载中' }),
  )
  // The tab has to change before the restart, or the first page would be asked for with the old
  // one. The restarted list brings current numbers, so those in fresh are no longer needed.
  function showTab(index: number): void {
    tab.value = index
    fresh.value = {}
    scrollTo(0)
    void list.restart()
  }

  /** what the pages of projects told since */
  const fresh = ref<Record<string, Pick<CrowdCard, 'nowprice' | 'supnum'>>>({})
  // Replaces the whole entry of a project, so a later event for the same itemid wins over an
  // earlier one.
  listen('recrowd', ({ itemid, nowprice, supnum }) => (fresh.value[itemid] = { nowprice, supnum }))

  const totals = shallowRef<Totals>({
    crowd_setting: [picture('image/ali/crowd/new_topBg.png'), '252,217,223'],
  })
  // A new answer goes over the old totals, so a missing crowd_setting keeps its earlier value.
  // Projects belongs to the user and is cleared first: an answer without it must not leave an
  // older count standing. The last callback clears just this count and keeps the club's numbers.
  loadOnShow(
    () => askPart<Totals>('crowd/orderlist', { ...who('auth', 'username'), page: 1 }),
    (found) => (totals.value = { ...totals.value, projects: undefined, ...found }),
    () => (totals.value = { ...totals.value, projects: undefined }),
  )
  const { answer: own } = useOwnAnswer(() =>
    askPart<{ heart: Figure; credit: Figure }>('heart/heartlist', signed('username')),
  )
  /** hearts and coins together, once they are known */
  const balance = computed(() => own.value && figure(own.value.heart) + figure(own.value.credit))

  function goHelped(): void {
    const { projects } = totals.value
    // A count that is not known yet does not pass for none: undefined opens the list, while 0 or
    // '0' brings the toast.
    const isNone = projects !== undefined && !Number(projects)
    if (isNone) showToast('暂无助力项目，快去助力吧！')
    else void open('/pages/crowdList/crowdList')
  }

  // The check of the count is wrapped in asUser, as it only makes sense for somebody who is logged
  // in.
  return { tab, list, showTab, fresh, totals, balance, goHelped: () => asUser(goHelped) }
}
