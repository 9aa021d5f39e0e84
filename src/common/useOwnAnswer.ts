import { useFreshAnswer } from './useFreshAnswer'
import { user } from './user'

/** The same as `useFreshAnswer` for what is the user's own: a guest has none, and isn't asked for. */
export function useOwnAnswer<Data>(ask: () => Promise<Data | null | undefined>) {
  return useFreshAnswer(async () => (user.value ? ask() : null))
}
