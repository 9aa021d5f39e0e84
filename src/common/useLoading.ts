import { onHide } from '@/platform/page'
import { PageLeft } from './leaving'

/**
 * Lets a tap wait for what a page loads. `find` runs whenever `load` is called; `isMissing` tells
 * whether its last answer got lost.
 */
export function useLoading(find: () => Promise<void>, isMissing: () => boolean) {
  let loading = Promise.resolve()
  let departures = 0
  onHide(() => departures++)

  const load = () => (loading = find())

  /**
   * Ends once the answer on its way is there, or can't be had; a lost one is asked for again. What a
   * tap has started ends here when the page was left meanwhile.
   */
  async function untilKnown(): Promise<void> {
    if (isMissing()) void load()
    const visit = departures
    let awaited
    // it may begin anew meanwhile
    while (awaited !== loading) {
      awaited = loading
      await awaited
      if (visit !== departures) throw new PageLeft('the answer belongs to an earlier visit')
    }
  }

  return { load, untilKnown }
}
