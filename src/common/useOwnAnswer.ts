import { useFreshAnswer } from './useFreshAnswer'
import { forgetWithUser, user } from './user'

/** The same as `useFreshAnswer` for what is the user's own: a guest has none, and it goes with the user. */
export function useOwnAnswer<Data>(ask: () => Promise<Data | undefined>) {
  const { answer, hasFailed, load } = useFreshAnswer(async () => (user.value ? ask() : undefined))
  forgetWithUser(answer, () => ({ value: undefined }))
  return { answer, hasFailed, load }
}
