import { ref, shallowRef } from 'vue'
import { askList, askPart, askService } from '@/common/askService'
import { askProgress, type ProgressEntry } from '@/common/charity/progress'
import { loadOnShow } from '@/common/loadOnShow'
import { redirect } from '@/common/routes'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { globalState } from '@/common/state'
import { useSubmitLock } from '@/common/useSubmitLock'
import { signed } from '@/common/who'
import { usePage } from '@/platform/page'

interface Project {
  thumb: string[]
  title: string
  district: string
  introduce: string
  content: string
  /** what one gift takes */
  heart: number | string
  /** 1: the user may give, 3: they have too few hearts */
  help_status: number | string
}

interface Donor {
  avatar: string
  passport: string
  heart: number | string
  created_at: string
}

interface Students {
  help_students?: number | string
  help_student_lists?: { thumb: string; name: string; created_at: string }[]
}

export function usePearlDetails() {
  const { query } = usePage()
  if (query.channelId) globalState.channelId = query.channelId
  const id = query.itemid ?? ''

  const donors = shallowRef<Donor[]>([])
  const students = shallowRef<Students>({})
  const entries = shallowRef<ProgressEntry[]>([])
  /** whether the gift waits for its confirmation */
  const flag = ref(false)

  const {
    answer: main,
    hasFailed,
    load,
  } = useFreshAnswer(() => askPart<Project>('promotionzhenzhu/show', { ...signed('username'), id }))
  loadOnShow(
    () => askList<Donor>('promotionzhenzhu/userlist', { ...signed(), id }),
    (found) => (donors.value = found),
  )
  loadOnShow(
    () => askProgress('zhenzhu', id),
    (found) => (entries.value = found),
  )
  loadOnShow(
    () => askPart<Students>('promotionzhenzhu/studentlist', { ...signed(), id }),
    (found) => (students.value = found),
  )

  const { isBusy, submit } = useSubmitLock()
  const give = () =>
    submit(async () => {
      const request = { ...signed('username', 'auth'), id }
      const { ok, isLost, data } = await askService<{ id: string }>(
        'promotionzhenzhu/help',
        request,
      )
      if (ok && data) {
        flag.value = false
        await redirect('/pages/PearlCertificate/PearlCertificate', { id: data.id })
      }
      return !isLost
    })

  return { main, hasFailed, load, donors, students, entries, flag, isBusy, give }
}
