import { watch } from 'vue'
import { isConnected } from '@/platform/connection'
import { onHide, onShow, usePage } from '@/platform/page'
import { askContent, PageLeft } from './leaving'
import { onOtherUser, user } from './user'

interface Load {
  (): Promise<void>
  /**
   * Ends once the answer on its way is there, or can't be had; a lost one is asked for again. What a
   * tap has started ends here when the page was left meanwhile.
   */
  untilKnown: () => Promise<void>
}

/**
 * Asks for something each time the page is shown or the user changes, and whenever the returned
 * function is called. An answer counts only until the next question, until the page is left, or
 * until its user goes: `forget` then takes it off the screen, as it does for `null`, which says that
 * there is nothing. What didn't come is asked for again once the connection is back. A tap that
 * needs the answer waits for it by `untilKnown`.
 */
export function loadOnShow<Answer>(
  ask: () => Promise<Answer | null | undefined>,
  take: (answer: Answer) => void,
  forget = () => {},
): Load {
  const { id, isShown } = usePage()
  let newest = 0
  let isMissing = false
  let loading = Promise.resolve()
  const load = () => (loading = find())

  async function find(): Promise<void> {
    const turn = ++newest
    // the answer on its way may be the very one that shows the connection to be back
    isMissing = false
    const answer = await askContent(ask, { pageId: id })
    if (turn !== newest) return
    isMissing = answer === undefined
    if (answer === null) forget()
    else if (answer !== undefined) take(answer)
  }

  onHide(() => newest++)
  onShow(load)
  onOtherUser(() => {
    newest++
    forget()
  })
  // also a login in another window
  watch(
    () => user.value?.username,
    () => isShown.value && load(),
  )
  watch(isConnected, (isBack) => {
    if (isBack && isMissing && isShown.value) void load()
  })

  async function untilKnown(): Promise<void> {
    if (isMissing) void load()
    const turn = newest
    await loading
    if (turn !== newest) throw new PageLeft('the answer belongs to an earlier visit')
  }

  return Object.assign(load, { untilKnown })
}
