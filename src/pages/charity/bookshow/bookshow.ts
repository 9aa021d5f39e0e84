/*
 * Loads one book project and offers gifts to it. The inviter in the address is kept in globalState
 * first, so that later requests can use it. The project's answer becomes cause, which tells
 * useGifts the balances and whether giving is open, and load goes along so that the project can be
 * asked for again.
 */
import { computed } from 'vue'
import { isCode, type UnreadList } from '@rules/codes'
import { askPart } from '@/common/askService'
import { bookProject, figure } from '@/common/charity/families'
import type { ProgressEntry } from '@/common/charity/progress'
import { useGifts } from '@/common/charity/useGifts'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { globalState } from '@/common/state'
import { who } from '@/common/who'
import { usePage } from '@/platform/page'

type Figure = number | string

interface BookProject {
  thumb: string
  title: string
  subtitle: string
  percentage: Figure
  participate_in_num: Figure
  obtain_amount: Figure
  need_amount: Figure
  /** its stages: 0 still to come, 2 done */
  plan?: UnreadList<{ status: Figure; content: string; heart: Figure }>
  content: string
  progress?: UnreadList<ProgressEntry>
  /** 1 while it runs */
  status: Figure
  user_residue_heart: Figure
  user_residue_credit: Figure
  user_donate_heart: Figure
}

export function useBookshow() {
  const { query } = usePage()
  // An address without an inviter leaves an earlier one in place.
  if (query.inviter) globalState.inviter = query.inviter
  const itemid = query.itemid ?? ''
  const {
    answer: activityInfo,
    hasFailed,
    refusal,
    load,
  } = useFreshAnswer(() =>
    askPart<BookProject>('sell/show', { ...who('username'), itemid, version: 2 }),
  )

  const cause = computed(() => {
    const project = activityInfo.value
    if (!project) return undefined
    // The status may come as 1 or '1', which isCode is there to match.
    const isRunning = isCode(project.status, 1)
    // Giving takes a running project that still needs something, medals just a running one. With
    // status 1 and need_amount '0' isOpen is false while hasMedals is true; with status 2 both are
    // false.
    return {
      hearts: figure(project.user_residue_heart),
      coins: figure(project.user_residue_credit),
      given: figure(project.user_donate_heart),
      least: 1,
      isOpen: isRunning && Number(project.need_amount) !== 0,
      hasMedals: isRunning,
    }
  })
  return {
    activityInfo,
    hasFailed,
    refusal,
    load,
    gifts: useGifts(bookProject(itemid), cause, load),
  }
}
