import { onHide, onShow } from '@/platform/page'

/**
 * Asks for something each time the page is shown, and whenever the returned function is called. An
 * answer counts only until the next question, or until the page is left.
 */
export function loadOnShow<Answer>(
  ask: () => Promise<Answer | undefined>,
  take: (answer: Answer) => void,
): () => Promise<void> {
  let newest = 0

  async function load(): Promise<void> {
    const turn = ++newest
    const answer = await ask()
    if (turn === newest && answer !== undefined) take(answer)
  }

  onHide(() => newest++)
  onShow(load)
  return load
}
