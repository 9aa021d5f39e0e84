import { ref, shallowRef, watch } from 'vue'
import { isConnected } from '@/platform/connection'
import type { Reply } from './askService'
import { askContent, pageInSetup } from './leaving'
import { onOtherUser, user } from './user'

/**
 * The one thing that a page shows. It is asked for at once, again by `load` when it didn't come, and
 * by itself once the connection is back or the user has changed, with whom it goes.
 */
export function useAnswer<Data>(ask: () => Promise<Reply<Data>>) {
  const pageId = pageInSetup()
  const answer = shallowRef<Data>()
  const hasFailed = ref(false)
  const refusal = ref('')
  let newest = 0

  async function load(): Promise<void> {
    const turn = ++newest
    hasFailed.value = false
    const reply = await askContent(ask, { pageId })
    if (turn !== newest) return
    // an object or list without content is nothing to show
    if (reply.ok && Object.keys(Object(reply.data)).length) answer.value = reply.data
    hasFailed.value = !answer.value
    refusal.value = (!reply.ok && reply.message) || ''
  }
  void load()

  onOtherUser(() => {
    newest++
    answer.value = undefined
  })
  // whoever logs in again gets what an expired login didn't
  watch(user, (now, before) => {
    if (now?.username !== before?.username || hasFailed.value) void load()
  })
  watch(isConnected, (isBack) => isBack && hasFailed.value && load())

  return { answer, hasFailed, refusal, load }
}
