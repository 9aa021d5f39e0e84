/*
 * Loads the plan for students with the user's balances, and offers gifts of hearts and coins to
 * it. The plan's answer feeds cause, the summary that useGifts works from, and load is handed on
 * so that the gifts can ask for the plan again. Progress loads on its own.
 */
import { computed, shallowRef } from 'vue'
import type { UnreadList } from '@rules/codes'
import { pointReport } from '@/common/api'
import { askPart } from '@/common/askService'
import { studentPlan, figure } from '@/common/charity/families'
import { askProgress, type ProgressEntry } from '@/common/charity/progress'
import { useGifts } from '@/common/charity/useGifts'
import { loadOnShow } from '@/common/loadOnShow'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { user } from '@/common/user'
import { signed } from '@/common/who'

type Figure = number | string

/**
 * Besides the plan itself this holds the user's own numbers: the hearts and coins they have and
 * what they gave so far. The service may send these as text or as numbers, so they go through
 * figure before use.
 */
interface Plan {
  zz_student?: Figure
  zz_people?: Figure
  avatar?: UnreadList<{ picture: string; gender: Figure }>
  setting?: { thumb: string; introduce: string }
  user_heart: Figure
  user_credit: Figure
  user_zz_heart: Figure
}

export function usePearlPlanIndex() {
  const entries = shallowRef<ProgressEntry[]>()
  pointReport('pearl_student_browse,pearl_student_browse_unique')

  const {
    answer: allMain,
    hasFailed,
    refusal,
    load,
  } = useFreshAnswer(() => askPart<Plan>('promotionzhenzhu/zzshow', signed('username')))
  loadOnShow(
    () => askProgress('zz'),
    (found) => (entries.value = found),
  )

  // Stays undefined until the plan has been answered. Unlike a project with a target, the plan is
  // open at all times and takes gifts from 1 on; medals need a user.
  const cause = computed(
    () =>
      allMain.value && {
        hearts: figure(allMain.value.user_heart),
        coins: figure(allMain.value.user_credit),
        given: figure(allMain.value.user_zz_heart),
        least: 1,
        isOpen: true,
        hasMedals: Boolean(user.value),
      },
  )
  return { allMain, hasFailed, refusal, load, entries, gifts: useGifts(studentPlan, cause, load) }
}
