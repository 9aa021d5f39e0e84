import { ref, shallowRef } from 'vue'
import { whatFor } from './leaving'
import { loadOnShow } from './loadOnShow'

/**
 * The one thing that a page shows, asked for at each visit. It goes with the user who got it, and
 * otherwise stays when nothing comes. A first answer that doesn't come has failed: `refusal` is what
 * the service said, if anything, and `load` asks again. `null` from `ask` is nothing to show, without
 * a failure.
 */
export function useFreshAnswer<Data>(ask: () => Promise<Data | null | undefined>) {
  const answer = shallowRef<Data>()
  const hasFailed = ref(false)
  const refusal = ref('')
  const load = loadOnShow(
    async () => {
      const { content } = whatFor()
      if (content) content.isQuiet = answer.value !== undefined
      const found = await ask()
      refusal.value = content?.refusal ?? ''
      hasFailed.value = found === undefined && answer.value === undefined
      return found
    },
    (found) => (answer.value = found),
    () => {
      answer.value = undefined
      hasFailed.value = false
    },
  )
  return { answer, hasFailed, refusal, load, untilKnown: load.untilKnown }
}
