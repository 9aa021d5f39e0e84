/*
 * Shows one period of the puzzle with its progress, the user's pieces, the tasks and the latest
 * collectors. `wanted` decides which period `load` asks for, and a change of `main` makes the
 * watcher fetch the progress that belongs to it. The counts of pieces are loaded apart from the
 * period, and both are asked for again after a joining. `isTold` keeps the notice of new pieces
 * from coming back during a visit.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { type Code, type Flag, isOn, type UnreadList } from '@rules/codes'
import { readTime, twoDigits } from '@rules/dates'
import { askList, askPart } from '@/common/askService'
import type { ProgressEntry } from '@/common/charity/progress'
import type { Piece } from '@/common/eco/puzzle'
import { useJoin } from '@/common/eco/useJoin'
import { askContent } from '@/common/leaving'
import { loadOnShow } from '@/common/loadOnShow'
import { index, jilu, mall, modernPath, my, navt, quanzi } from '@/common/routes'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { signed } from '@/common/who'
import { onVisit } from '@/platform/page'

/** A period of the puzzle, with what the user has of it. */
export interface PuzzleRecord {
  itemid: string
  /** the collectible's model */
  prefix: string
  title: string
  phase: Code
  total: Code
  complex_count: Code
  start: string
  end: string
  has_complex: Flag
  is_complex: Flag
  last_id: string
  next_id: string
  piece_setting: UnreadList<Piece>
  notget_thumb: string
  effect_thumb: string
  story: string
}

interface Collector {
  avatar: string
  passport: string
  /** the puzzle that was joined; empty for a piece */
  title: string
  sort: Code
  created_at: string
}

interface PuzzleTask {
  image: string
  title: string
  describe: string
  is_done: Flag
  button: string
  method: string
}

export function useNft() {
  /** the period that is asked for; each visit begins with the current one */
  let wanted = ''
  /** whether this visit has told of new pieces */
  let isTold = false
  onVisit(() => {
    wanted = ''
    isTold = false
  })
  const {
    answer: main,
    hasFailed,
    refusal,
    load,
  } = useFreshAnswer(async () => {
    const request = { ...signed('username'), id: wanted }
    const found = await askPart<PuzzleRecord>('promotionnft/show', request)
    // An answer without an `itemid` counts as no period at all.
    return found?.itemid ? found : undefined
  })
  function nftshow(id = ''): Promise<void> {
    // The id has to be set before `load`, which reads it when it builds the request. It stays, so
    // later loads within the visit ask for the same period.
    wanted = id
    return load()
  }

  const history = shallowRef<ProgressEntry[]>([])
  watch(main, async (puzzle, before) => {
    // Only another period empties the list; a reload of the same one keeps the old entries until
    // new ones arrive.
    if (puzzle?.itemid !== before?.itemid) history.value = []
    if (!puzzle) return
    const request = { ...signed(), id: puzzle.itemid }
    const found = await askContent(() => askList<ProgressEntry>('promotionnft/progress', request))
    // The user may have moved on during the request: progress of period 2 that arrives while 3 is
    // shown is dropped. A failed request leaves the list alone.
    if (main.value?.itemid === puzzle.itemid && found) history.value = found
  })

  const { answer: pieces, load: loadPieces } = useFreshAnswer(() =>
    askPart<{ new_piece_counts: Code; piece_counts: Code }>(
      'promotionnft/nftinfo',
      signed('username'),
    ),
  )
  // A missing or unreadable count becomes NaN in `Number` and then 0.
  const new_piece_counts = computed(() => Number(pieces.value?.new_piece_counts) || 0)
  const piece_counts = computed(() => Number(pieces.value?.piece_counts) || 0)
  // The shown period is passed on, so that joining does not lead back to the current one.
  const joining = useJoin(() => Promise.all([nftshow(main.value?.itemid), loadPieces()]))

  /** tells of new pieces, but not while others are being joined */
  const nftwaitflag = ref(false)
  watch(pieces, (found) => {
    // After a notice, further answers leave the flag alone: 2 new pieces are told of, and 3 in the
    // next answer are not. With 0, or while joining is open, `isTold` stays false and a later
    // answer can still tell. A missing answer goes on to the next line, where its count of 0
    // resets both.
    if (isTold && found) return
    isTold = nftwaitflag.value = new_piece_counts.value > 0 && !joining.isOpen.value
  })

  const { answer: task } = useOwnAnswer(() =>
    askList<PuzzleTask>('promotionnft/tasklist', signed('username', 'app')),
  )
  const userlist = shallowRef<Collector[]>([])
  loadOnShow(
    () => askList<Collector>('promotionnft/userlist', signed()),
    (found) => (userlist.value = found),
  )

  /** What the footer says; with `isOpen` it leads to the tasks. */
  const footer = computed(() => {
    // The order decides: a start still ahead wins over a set `end`. `end` counts by being filled,
    // not by its time, and only when it is empty does the footer lead on.
    const { start = '', end = '', has_complex } = main.value ?? {}
    const begins = readTime(start)
    if (begins > Date.now()) return { text: `${writeStart(begins)}开始` }
    if (end) return { text: isOn(has_complex) ? '赞！您已集齐拼图~' : '拼图发放完毕' }
    return { text: '马上去集碎片', isOpen: true }
  })

  /** Follows a task's command, which still names pages as an earlier app did. */
  function urlConvert(method: string): void {
    if (method.startsWith('switchTab')) {
      const tabs: Record<string, () => void> = {
        0: index,
        1: mall,
        2: () => quanzi(0),
        3: jilu,
        4: my,
      }
      // The tab is the last character but one: "switchTab(1)" gives "1" and opens `mall`. Any
      // character without an entry does nothing.
      tabs[method.at(-2) ?? '']?.()
      return
    }
    // Splitting at the quotes puts the second quoted text at position 3: `a("b","c")` gives "c".
    // With fewer quotes the path starts out empty.
    const path = modernPath(method.split('"')[3] ?? '')
    if (path)
      navt(path === '/pages/nftyuyue/nftyuyue' ? `${path}?nftid=${main.value!.itemid}` : path)
  }

  return {
    main,
    hasFailed,
    refusal,
    history,
    new_piece_counts,
    piece_counts,
    nftwaitflag,
    nftshow,
    task,
    userlist,
    joining,
    footer,
    urlConvert,
  }
}

/** Such as "5月3日 09：05". */
function writeStart(moment: number): string {
  // Read in the device's own time zone; `getMonth` counts from 0, so May comes as 4 and needs the
  // 1 added.
  const date = new Date(moment)
  const time = [date.getHours(), date.getMinutes()].map(twoDigits).join('：')
  return `${date.getMonth() + 1}月${date.getDate()}日 ${time}`
}
