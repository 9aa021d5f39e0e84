import { reactive, readonly, toRefs } from 'vue'
import type { UnreadList } from '@rules/codes'
import { askList, askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { useBusy } from '@/common/useBusy'
import { type Entry, useWish } from '@/common/useWish'
import { signed } from '@/common/who'
import type { Piece } from './puzzle'

interface JoinedPuzzle {
  itemid: string
  effect_thumb: string
  piece_setting: UnreadList<Piece>
}

const animation = 2500

async function joinPieces({ itemid: id }: JoinedPuzzle) {
  const request = { ...signed('username'), id }
  const reply = await askService<{ number: string }>('promotionnft/complex', request)
  return { ...reply, data: { id: reply.data?.number } }
}

/** The numbers of the user's collectibles of a puzzle. */
async function askNumbers(puzzle: JoinedPuzzle): Promise<Entry[] | undefined> {
  const bag = await askList<{ itemid: string; number?: UnreadList<string> }>(
    'promotionnft/mynft',
    signed('username'),
  )
  const own = bag?.find(({ itemid }) => String(itemid) === String(puzzle.itemid))
  return bag && readList(own?.number).map((id) => ({ id }))
}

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

  const { fulfil } = useWish({
    send: joinPieces,
    look: askNumbers,
    subject: ({ itemid }) => `puzzle ${itemid}`,
  })
  const join = once(async (puzzle: JoinedPuzzle) => {
    const end = await fulfil(puzzle)
    if (end && 'id' in end) {
      Object.assign(state, { puzzle, number: end.id, isOpen: true, isMoving: true })
      clearTimeout(timer)
      timer = setTimeout(() => (state.isMoving = false), animation)
    }
    // the pieces may be others than those on screen, also when the service refuses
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
