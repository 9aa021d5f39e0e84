/*
 * Gathers what the page of one stray project shows, found by the id in the query. The project
 * comes from the list of all projects, while the state of its aid and its participants are asked
 * for separately. The goals and the first open one are derived, so they change by themselves once
 * the state arrives.
 */
import { computed, watch } from 'vue'
import { askParticipants } from '@/common/pets/participants'
import { askAidState, askStrayProjects, bookFor, isOpen, isRunning } from '@/common/pets/stray'
import { readList } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { usePage } from '@/platform/page'

export function useStrayshow() {
  const { query, setTitleBar } = usePage()
  const id = query.id ?? ''

  const { answer: projects, hasFailed, refusal, load } = useFreshAnswer(askStrayProjects)
  // The id in the query is text, so item ids are compared as text; an id that is not in the list
  // leaves this undefined.
  const main = computed(() => projects.value?.find(({ itemid }) => String(itemid) === id))
  watch(main, (project) => {
    if (project) setTitleBar({ title: isRunning(project) ? '项目详情' : '往期详情' })
  })

  const { answer: aidState } = useFreshAnswer(() => askAidState(id))
  /** until the state of the aid has come, the list of projects tells what is needed */
  const personal = computed(() => readList(aidState.value?.personal ?? main.value?.aid))
  const progress_status = computed(() => aidState.value?.progress_status)
  const firstOpen = computed(() => personal.value.find(isOpen))

  const { answer: participants } = useFreshAnswer(() => askParticipants(id))

  /** Whoever has helped sees what; others are led to where help is needed now. */
  const contribute = useBusy().once(async () => {
    // While the participants are unknown this gives NaN, so the user is treated as one who has not
    // helped.
    if (Number(participants.value?.user_weights)) return open('/pages/lovepickup/lovepickup')
    // The first project of the list, which need not be the one shown here.
    const newest = projects.value?.[0]
    if (newest && isRunning(newest)) {
      const state = await askAidState(String(newest.itemid), { loading: '' })
      // Without an answer the user stays here; the general page is only for when no goal is open.
      if (!state) return undefined
      const target = readList(state.personal).find(isOpen)
      if (target) return bookFor(newest, target)
    }
    return open('/pages/stray/stray')
  })

  return {
    id,
    projects,
    hasFailed,
    refusal,
    load,
    main,
    personal,
    progress_status,
    firstOpen,
    participants,
    contribute,
  }
}
