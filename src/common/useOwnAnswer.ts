import { computed } from 'vue'
import { useFreshAnswer } from './useFreshAnswer'
import { forgetWithUser, user } from './user'

/**
 * The same as `useFreshAnswer` for what is the user's own: it goes with the user, and a guest has
 * none, for whom nothing has failed.
 */
export function useOwnAnswer<Data>(ask: () => Promise<Data | undefined>) {
  const { answer, hasFailed, load } = useFreshAnswer(async () => (user.value ? ask() : undefined))
  forgetWithUser(answer, () => ({ value: undefined }))
  forgetWithUser(hasFailed, () => ({ value: false }))
  return { answer, hasFailed: computed(() => Boolean(user.value) && hasFailed.value), load }
}
