import { ref, shallowRef } from 'vue'
import { askList, askPart, askService } from '@/common/askService'
import { figure } from '@/common/charity/families'
import { askHelpRows } from '@/common/charity/helpRows'
import { askProgress, type ProgressEntry } from '@/common/charity/progress'
import { loadOnShow } from '@/common/loadOnShow'
import { redirect } from '@/common/routes'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { forgetWithUser } from '@/common/user'
import { useSubmitLock } from '@/common/useSubmitLock'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { settleWish } from '@/platform/wishes'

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

/** The hearts that the user has given to all these projects; nothing without an answer. */
async function askGiven(): Promise<number | undefined> {
  const rows = await askHelpRows()
  return rows?.reduce((sum, { hearts }) => sum + figure(hearts), 0)
}

export function usePearlDetails() {
  const { query } = usePage()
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

  /** What the user had given before a gift whose answer got lost: the service may have taken it all the same. */
  const lost: { before?: number; wish?: string } = {}
  forgetWithUser(lost, () => ({ before: undefined }))

  const { isBusy, submit } = useSubmitLock()
  const give = () =>
    submit(async () => {
      const before = await askGiven()
      if (lost.before !== undefined) {
        if (before === undefined) return false
        if (before > lost.before) {
          settleWish(lost.wish)
          showToast('刚才的资助已经成功，感谢您')
          // its certificate lies there
          await redirect('/pages/Pearljilu/Pearljilu')
          return true
        }
      }
      const request = { ...signed('username'), id }
      const { ok, isLost, wish, data } = await askService<{ id: string }>(
        'promotionzhenzhu/help',
        request,
      )
      Object.assign(lost, { before: isLost ? before : undefined, wish })
      if (ok && data) {
        flag.value = false
        await redirect('/pages/PearlCertificate/PearlCertificate', { id: data.id })
      }
      return !isLost
    })

  return { main, hasFailed, load, donors, students, entries, flag, isBusy, give }
}
