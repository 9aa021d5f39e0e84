import { ref, shallowRef } from 'vue'
import type { Reply } from './askService'
import { askContent, pageInSetup } from './leaving'

/** The one thing that a page shows. It is asked for at once, and again by `load` when it didn't come. */
export function useAnswer<Data>(ask: () => Promise<Reply<Data>>) {
  const pageId = pageInSetup()
  const answer = shallowRef<Data>()
  const hasFailed = ref(false)

  async function load(): Promise<void> {
    hasFailed.value = false
    const reply = await askContent(ask, pageId)
    // an object or list without content is nothing to show
    if (reply.ok && Object.keys(Object(reply.data)).length) answer.value = reply.data
    hasFailed.value = !answer.value
  }
  void load()

  return { answer, hasFailed, load }
}
