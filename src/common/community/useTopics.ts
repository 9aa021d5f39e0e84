import { ref } from 'vue'
import { isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { askList } from '@/common/askService'
import { usePagedList } from '@/common/usePagedList'
import { officialCategory } from './posts'
import type { Topic } from './topics'

/** The ranking of the topics, all or those of won prizes; the official ones only for reading. */
export function useTopics(query: Partial<Values>, isForWriting: boolean) {
  const tab = ref(Number(isCode(query.tabnum, 1)))
  const topics = usePagedList<Topic>((page) =>
    askList<Topic>('club/list', { catid: tab.value ? 506 : '', page }),
  )

  function tabToggle(next: number): void {
    if (next === tab.value) return
    tab.value = next
    void topics.restart()
  }

  const isOffered = ({ catid }: Topic) => !isForWriting || !isCode(catid, officialCategory)

  return { tab, topics, tabToggle, isOffered }
}
