import { watch } from 'vue'
import { user } from './user'

/*
 * What the user has switched, such as a like, stays as switched: an answer to a request that left
 * before that knows nothing of it.
 */

const asked = new Set<Promise<unknown>>()
const switched = new Map<string, { state: unknown }>()

watch(
  () => user.value?.username,
  () => switched.clear(),
  { flush: 'sync' },
)

/** Notes a request whose answer may tell how something is switched. */
export function noteRequest<Reply>(request: Promise<Reply>): Promise<Reply> {
  asked.add(request)
  const end = () => asked.delete(request)
  request.then(end, end)
  return request
}

/** Notes how the user has switched something, for as long as older answers are on their way. */
export function keepSwitched(name: string, state: unknown): void {
  const entry = { state }
  switched.set(name, entry)
  void Promise.allSettled(asked).then(() =>
    // whoever has asked reads the answer first
    setTimeout(() => switched.get(name) === entry && switched.delete(name)),
  )
}

/** How something is switched: as the user left it, or else as an answer `told`. */
export function readSwitch<State>(name: string, told: State): State {
  const entry = switched.get(name)
  return entry ? (entry.state as State) : told
}
