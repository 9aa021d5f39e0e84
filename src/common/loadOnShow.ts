import { watch } from 'vue'
import { isConnected } from '@/platform/connection'
import { onHide, onShow, usePage } from '@/platform/page'
import { askContent } from './leaving'
import { useLoading } from './useLoading'
import { onOtherUser, user } from './user'

/**
 * Asks for something each time the page is shown or the user changes, and whenever the returned
 * function is called. An answer counts only until the next question, until the page is left, or
 * until its user goes: `forget` then takes it off the screen, as it does for `null`, which says that
 * there is nothing. What didn't come is asked for again once the connection is back. A tap that
 * needs the answer waits for it by `untilKnown`, and `isMissing` tells whether it didn't come.
 */
export function loadOnShow<Answer>(
  ask: () => Promise<Answer | null | undefined>,
  take: (answer: Answer) => void,
  forget = () => {},
) {
  const { id, isShown } = usePage()
  let newest = 0
  let isMissing = false
  const { load, isLoading, untilKnown } = useLoading(find, () => isMissing)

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

  return Object.assign(load, { isLoading, untilKnown, isMissing: () => isMissing })
}
