/*
 * Loads one crowd project, offers gifts to it and tells the list of projects its newest numbers.
 * Whenever main changes, a watcher emits recrowd and fetches progress entries if the project
 * brings no progress text itself. The same answer becomes cause, from which useGifts learns the
 * balances, the smallest gift and whether giving is open. The file also has the helpers that cut
 * amounts to whole numbers and unescape HTML.
 */
import { computed, shallowRef, watch } from 'vue'
import { askPart, askService } from '@/common/askService'
import { crowdProject, figure } from '@/common/charity/families'
import { askProgress, type ProgressEntry } from '@/common/charity/progress'
import { useGifts } from '@/common/charity/useGifts'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { emit } from '@/platform/events'
import { onShow, usePage } from '@/platform/page'

type Figure = number | string

/**
 * Adds the event to the shared AppEvents by declaration merging, so that emit here and listen on
 * the list page are checked against the same fields.
 */
declare module '@/platform/events' {
  interface AppEvents {
    /** how much a project has by now */
    recrowd: { nowprice: Figure; supnum: Figure; itemid: string }
  }
}

interface CrowdProject {
  title: string
  subhead: string
  /** both as HTML whose marks are escaped */
  content: string | null
  progress?: string
  thumb?: string
  thumb1?: string
  thumb2?: string
  target: Figure
  nowprice: Figure
  supnum: Figure
  /** the smallest gift */
  price: Figure
  /** 1 running, 2 and 3 its target is reached, 5 its time is over */
  crowd_status: Figure
  totime: string
  userhearts: Figure
  user_credits: Figure
  usercounthearts: Figure
}

export function useCrowdzx() {
  const { query } = usePage()
  const itemid = query.itemid ?? ''
  const entries = shallowRef<ProgressEntry[]>()

  onShow(() => {
    if (!user.value) return
    const request = who('username', 'auth', 'appkey')
    // The answer is not used here, and the project does not wait for it.
    void askService('user/userinfo', request, { loading: '加载中' })
  })
  const {
    answer: main,
    hasFailed,
    refusal,
    load,
  } = useFreshAnswer(() => {
    const request = { ...who('username'), itemid }
    return askPart<CrowdProject>('crowd/show', request, { loading: '加载中', refusal: {} })
  })
  watch(main, async (project) => {
    if (!project) return
    const { nowprice, supnum, progress } = project
    // Sent for a project's first answer too, so a list behind this page catches up even if the
    // user gives nothing.
    emit('recrowd', { nowprice, supnum, itemid })
    // A failed request keeps the entries there were.
    if (!progress) entries.value = (await askProgress('crowd', itemid)) ?? entries.value
  })

  // State 1 has both gifts and medals. State 3 has medals although it is closed, and states 2 and
  // 5 have neither. A state not named here counts as open.
  const cause = computed(() => {
    const project = main.value
    if (!project) return undefined
    const state = Number(project.crowd_status)
    return {
      hearts: figure(project.userhearts),
      coins: figure(project.user_credits),
      given: whole(project.usercounthearts),
      least: whole(project.price),
      isOpen: ![2, 3, 5].includes(state),
      hasMedals: [1, 3].includes(state),
    }
  })

  return {
    main,
    hasFailed,
    refusal,
    load,
    entries,
    gifts: useGifts(crowdProject(itemid), cause, load),
  }
}

/**
 * Cuts the fraction off instead of rounding, so 12.7 becomes 12 and a balance is not shown larger
 * than it is.
 */
export const whole = (value?: Figure) => Math.trunc(figure(value))

const marks: [escaped: string, mark: string][] = [
  ['&quot;', '"'],
  ['&amp;', '&'],
  ['&lt;', '<'],
  ['&gt;', '>'],
  ['&nbsp;', ' '],
]

/** The HTML of a text whose marks are escaped. */
export function decode(text?: string | null): string {
  // The pairs work one after the other on the result so far, so their order counts: &amp;nbsp;
  // first becomes &nbsp; and then a space. Missing text gives an empty string.
  return marks.reduce((done, [escaped, mark]) => done.replaceAll(escaped, mark), text ?? '')
}
