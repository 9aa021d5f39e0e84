import { watch } from 'vue'
import { isConnected } from '@/platform/connection'
import { onHide, onShow, usePage } from '@/platform/page'
import { askContent } from './leaving'
import { user } from './user'

/**
 * Asks for something each time the page is shown or the user changes, and whenever the returned
 * function is called. An answer counts only until the next question, or until the page is left. What
 * didn't come is asked for again once the connection is back.
 */
export function loadOnShow<Answer>(
  ask: () => Promise<Answer | null | undefined>,
  take: (answer: Answer) => void,
): () => Promise<void> {
  const { id, isShown } = usePage()
  let newest = 0
  let isMissing = false

  async function load(): Promise<void> {
    const turn = ++newest
    // the answer on its way may be the very one that shows the connection to be back
    isMissing = false
    const answer = await askContent(ask, id)
    if (turn !== newest) return
    // an operator may answer with nothing at all
    isMissing = answer === undefined || answer === null
    if (answer !== undefined && answer !== null) take(answer)
  }

  onHide(() => newest++)
  onShow(load)
  // a login in another window
  watch(
    () => user.value?.username,
    () => isShown.value && load(),
  )
  watch(isConnected, (isBack) => {
    if (isBack && isMissing && isShown.value) void load()
  })
  return load
}
