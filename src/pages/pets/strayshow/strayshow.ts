import { computed, ref, shallowRef } from 'vue'
import type { Code } from '@rules/orderRecord'
import { loadOnShow } from '@/common/loadOnShow'
import { askParticipants, type Participants } from '@/common/pets/participants'
import {
  type AidTarget,
  askAidState,
  askStrayProjects,
  bookFor,
  isOpen,
  isRunning,
  type StrayProject,
} from '@/common/pets/stray'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { usePage } from '@/platform/page'

export function useStrayshow() {
  const { query, setTitleBar } = usePage()
  if (query.channelId) globalState.channelId = query.channelId
  const id = query.id ?? ''

  const projects = shallowRef<StrayProject[]>()
  const hasFailed = ref(false)
  const main = computed(() => projects.value?.find(({ itemid }) => String(itemid) === id))
  const load = loadOnShow(
    async () => {
      const found = await askStrayProjects()
      hasFailed.value = !found && !projects.value
      return found
    },
    (found) => {
      projects.value = found
      if (main.value) setTitleBar({ title: isRunning(main.value) ? '项目详情' : '往期详情' })
    },
  )

  const newTargets = shallowRef<AidTarget[]>()
  /** until the state of the aid has come, the list of projects tells what is needed */
  const personal = computed(() => newTargets.value ?? main.value?.aid ?? [])
  const progress_status = ref<Code>(0)
  loadOnShow(
    () => askAidState(id),
    (found) => {
      newTargets.value = found.personal
      progress_status.value = found.progress_status
    },
  )
  const firstOpen = computed(() => personal.value.find(isOpen))

  const participants = shallowRef<Participants>({ user_weights: 0, user_level: 0 })
  loadOnShow(
    () => askParticipants(id),
    (found) => (participants.value = found),
  )

  /** Whoever has helped sees what; others are led to where help is needed now. */
  const contribute = useBusy().once(async () => {
    if (Number(participants.value.user_weights)) return open('/pages/lovepickup/lovepickup')
    const newest = projects.value?.[0]
    if (newest && isRunning(newest)) {
      const state = await askAidState(String(newest.itemid))
      if (!state) return undefined
      const target = state.personal?.find(isOpen)
      if (target) return bookFor(newest, target)
    }
    return open('/pages/stray/stray')
  })

  return {
    id,
    projects,
    hasFailed,
    load,
    main,
    personal,
    progress_status,
    firstOpen,
    participants,
    contribute,
  }
}
