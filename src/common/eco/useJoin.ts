import { reactive, readonly, toRefs } from 'vue'
import { askService } from '@/common/askService'
import { useBusy } from '@/common/useBusy'
import { signed } from '@/common/who'
import type { Piece } from './puzzle'

interface JoinedPuzzle {
  itemid: string
  effect_thumb: string
  piece_setting: Piece[]
}

const animation = 2500

/** Joins a full set of pieces into a collectible; `<join-box>` shows it. `done` runs once it is there. */
export function useJoin(done: () => unknown) {
  const state = reactive({
    isOpen: false,
    /** the puzzle that was joined last */
    puzzle: undefined as JoinedPuzzle | undefined,
    /** the number of its collectible */
    number: '',
    /** the pieces still come together */
    isMoving: false,
  })
  const { isBusy, once } = useBusy()
  let timer: ReturnType<typeof setTimeout>

  const join = once(async (puzzle: JoinedPuzzle) => {
    const request = { ...signed('username'), id: puzzle.itemid }
    const { ok, data } = await askService<{ number: string }>('promotionnft/complex', request)
    if (!ok || !data) return
    Object.assign(state, { puzzle, number: data.number, isOpen: true, isMoving: true })
    clearTimeout(timer)
    timer = setTimeout(() => (state.isMoving = false), animation)
    await done()
  })

  return {
    ...toRefs(readonly(state)),
    isBusy,
    join,
    skip: () => (state.isMoving = false),
    close: () => (state.isOpen = false),
  }
}

export type Joining = ReturnType<typeof useJoin>
