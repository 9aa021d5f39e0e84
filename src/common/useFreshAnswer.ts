import { ref, shallowRef } from 'vue'
import { loadOnShow } from './loadOnShow'

/**
 * The one thing that a page shows, asked for at each visit. What was there stays when nothing comes;
 * a first answer that doesn't come has failed, and `load` asks again.
 */
export function useFreshAnswer<Data>(ask: () => Promise<Data | undefined>) {
  const answer = shallowRef<Data>()
  const hasFailed = ref(false)
  const load = loadOnShow(
    async () => {
      const found = await ask()
      hasFailed.value = !found && !answer.value
      return found
    },
    (found) => (answer.value = found),
  )
  return { answer, hasFailed, load }
}
