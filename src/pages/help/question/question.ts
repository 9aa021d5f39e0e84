import { computed, reactive, toRefs } from 'vue'
import { docBrowse } from '@/common/api'
import { callService } from '@/common/help/customerService'
import { askQuestions } from '@/common/help/questions'
import { asUser, open } from '@/common/routes'
import { usePagedList } from '@/common/usePagedList'

export const tabList = [
  { name: '猜你想问', catid: '1049' },
  { name: '回收问题', catid: '1050' },
  { name: '快递问题', catid: '1051' },
  { name: '商品问题', catid: '1052' },
]

export function useQuestion() {
  const state = reactive({
    tabActive: 0,
    /** the position of the open question, -1 when none is */
    curIdx: -1,
  })
  const tab = computed(() => tabList[state.tabActive])
  /** a category comes in one piece */
  const newList = usePagedList(
    () => askQuestions({ catid: tab.value.catid }, { loading: '加载中' }),
    {
      pageSize: Infinity,
    },
  )
  void newList.restart()

  /** Shows a category, or asks for the chosen one again. */
  function switchQes(position: number): void {
    Object.assign(state, { tabActive: position, curIdx: -1 })
    void newList.restart()
  }

  /** Opens a question and closes the one before; the open one closes. */
  function toggle(position: number, itemid: string): void {
    const isOpen = state.curIdx === position
    if (!isOpen) docBrowse(itemid)
    state.curIdx = isOpen ? -1 : position
  }

  return {
    ...toRefs(state),
    tabName: computed(() => tab.value.name),
    newList,
    switchQes,
    toggle,
    call: () => callService('您的权限未开，请先打开通话板权限设置！'),
    ask: () => asUser(() => open('/pages/asklist/asklist')),
  }
}
