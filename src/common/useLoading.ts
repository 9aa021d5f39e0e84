import { ref } from 'vue'
import { onHide } from '@/platform/page'
import { PageLeft } from './leaving'

/**
 * Lets a tap wait for what a page loads. `find` runs whenever `load` is called; `isMissing` tells
 * whether its last answer got lost.
 */
export function useLoading(find: () => Promise<void>, isMissing: () => boolean) {
  let loading = Promise.resolve()
  /** whether an answer is on its way */
  const isLoading = ref(false)
  let departures = 0
  onHide(() => departures++)

  function load(): Promise<void> {
    const found = (loading = find())
    isLoading.value = true
    const end = () => {
      if (found === loading) isLoading.value = false
    }
    found.then(end, end)
    return found
  }

  /**
   * Ends once the answer on its way is there, or can't be had, and gives whether it is there; a lost
   * one is asked for again. What a tap has started ends here when the page was left meanwhile.
   */
  async function untilKnown(): Promise<boolean> {
    if (isMissing()) void load()
    const visit = departures
    let awaited
    // it may begin anew meanwhile
    while (awaited !== loading) {
      awaited = loading
      await awaited
      if (visit !== departures) throw new PageLeft('the answer belongs to an earlier visit')
    }
    return !isMissing()
  }

  return { load, isLoading, untilKnown }
}
