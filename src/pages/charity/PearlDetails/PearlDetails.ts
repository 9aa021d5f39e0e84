/*
 * Loads one project with its donors, students and progress, and lets the user give hearts to it.
 * The four answers load independently, so one that fails does not hold up the others. A gift runs
 * through the submit lock and then through the wish, which sends it and can look among the user's
 * certificates whether an earlier one was taken. Once it has succeeded, thank leads on to a
 * certificate page.
 */
import { ref, shallowRef } from 'vue'
import type { UnreadList } from '@rules/codes'
import { askList, askPart, askService } from '@/common/askService'
import { askHelpRows } from '@/common/charity/helpRows'
import { askProgress, type ProgressEntry } from '@/common/charity/progress'
import { loadOnShow } from '@/common/loadOnShow'
import { readList } from '@/common/readAnswer'
import { redirect } from '@/common/routes'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { useSubmitLock } from '@/common/useSubmitLock'
import { useWish } from '@/common/useWish'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

interface Project {
  thumb: UnreadList<string>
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
  help_student_lists?: UnreadList<{ thumb: string; name: string; created_at: string }>
}

export function usePearlDetails() {
  const { query } = usePage()
  // A missing itemid becomes empty text, so the requests below have an id field in either case.
  const id = query.itemid ?? ''

  const donors = shallowRef<Donor[]>([])
  const students = shallowRef<Students>()
  const entries = shallowRef<ProgressEntry[]>()
  /** whether the gift waits for its confirmation */
  const flag = ref(false)

  const {
    answer: main,
    hasFailed,
    refusal,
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
  const { fulfil, follow } = useWish({
    name: id,
    // The answer's id names the new certificate, not the project that the request's id names.
    send: () => {
      const request = { ...signed('username'), id }
      return askService<{ id: string }>('promotionzhenzhu/help', request)
    },
    /** each gift has its certificate */
    async look() {
      // Undefined rows stay undefined here, which keeps "could not look" apart from an empty list,
      // "looked and found none".
      const rows = await askHelpRows()
      const certificates = rows?.flatMap(({ zhengshu }) => readList(zhengshu))
      return certificates
        ?.filter(({ zid }) => String(zid) === id)
        .map(({ zhengshu }) => ({ id: zhengshu }))
    },
  })
  // Without an end the gift is still open, so this gives false and leaves the confirmation as it
  // is. A refusal settles the matter and gives true, also without closing it. Only a gift that
  // went through closes the confirmation and goes on to the thanks.
  const give = () =>
    submit(async () => {
      const end = await fulfil(id)
      if (!end) return false
      if ('refusal' in end) return true
      // The confirmation closes before the thanks, as those leave this page.
      flag.value = false
      await follow(() => thank(end.data), '资助成功，感谢您')
      return true
    })

  // With a certificate id it opens that certificate. Without one the gift is known to be taken but
  // not which certificate belongs to it, so a toast says so and the list opens.
  async function thank(given?: { id: string }): Promise<void> {
    if (given) return redirect('/pages/PearlCertificate/PearlCertificate', { id: given.id })
    showToast('刚才的资助已经成功，感谢您')
    // its certificate lies there
    return redirect('/pages/Pearljilu/Pearljilu')
  }

  return { main, hasFailed, refusal, load, donors, students, entries, flag, isBusy, give }
}
