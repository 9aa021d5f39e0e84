/*
 * Gathers what the community page shows: three feeds, the index of the open tab, the topics, the
 * section cards and the advertisements. The feeds are refreshed from `onShow`, while the rest
 * loads through `loadOnShow`. A post opened from a card is reported before its page is opened.
 */
import { computed, ref, shallowRef } from 'vue'
import type { Code, UnreadList } from '@rules/codes'
import type { Advertisement } from '@/common/advertisement'
import { pointReport, report } from '@/common/api'
import { askList, askPart } from '@/common/askService'
import { later, useFeed, useQuestions } from '@/common/community/feeds'
import type { Topic } from '@/common/community/topics'
import { loadOnShow } from '@/common/loadOnShow'
import { readList } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { who } from '@/common/who'
import { listen } from '@/platform/events'
import { onShow, usePage } from '@/platform/page'
import { readSections, type SectionAnswers } from './sections'

export function useQuanzi() {
  const { query, scrollTo } = usePage()
  // Query values are text, so "2" gives tab 2, while a missing or unknown value such as "5" gives
  // tab 0.
  const tab = ref([1, 2].find((one) => String(one) === query.tab) ?? 0)
  const topics = shallowRef<Topic[]>([])
  const answers = shallowRef<SectionAnswers>({})
  const starad = shallowRef<Advertisement[]>([])
  const chosen = useFeed((page) => ({ level: 1, ...later(page) }))
  const newest = useFeed((page) => ({ tab: 'faxian', ...later(page) }))
  const questions = useQuestions()

  report('社区', '进入推荐')
  pointReport('global_user,global_user_unique,global_new_user_unique,sq_browse,sq_browse_unique')
  // Sets the tab directly and not through `tabToggle`, so the scroll position is left alone.
  listen('quanziIndex', () => (tab.value = 1))
  loadOnShow(
    () => askList<Topic>('club/list'),
    (list) => (topics.value = list),
  )
  loadOnShow(
    () => askPart<SectionAnswers>('club/top_section'),
    (found) => (answers.value = found),
  )
  loadOnShow(
    () => {
      // Read inside the loader, so that each request uses the channel of that moment.
      const { channel } = globalState
      return askPart<{ ad?: UnreadList<Advertisement> }>('news/list', {
        ...who('username', 'app'),
        adid: 87,
        channel,
      })
    },
    ({ ad }) => (starad.value = readList(ad)),
  )
  onShow(() => {
    void chosen.refresh()
    void newest.refresh()
    // Questions are asked for only while their list is empty. The two feeds above are refreshed at
    // each showing, but questions already loaded stay as they are.
    if (!questions.items.value.length) void questions.refresh()
  })

  function tabToggle(next: number): void {
    // Choosing the tab that is already open must not throw the reader back to the top.
    if (next === tab.value) return
    tab.value = next
    scrollTo(0)
  }

  function reportOpening(): void {
    pointReport('sq_view_article_click,sq_view_article_click_unique')
  }

  function openPost(itemid: Code): void {
    reportOpening()
    void open('/pages/tuqzzx/tuqzzx', { itemid: String(itemid) })
  }

  return {
    tab,
    topics,
    sections: computed(() => readSections(answers.value, openPost)),
    starad,
    chosen,
    newest,
    questions,
    tabToggle,
    reportOpening,
  }
}
