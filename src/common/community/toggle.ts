import { type Code, isOn } from '@rules/codes'
import type { Values } from '@rules/signature'
import { askService, type Options, sayLost } from '@/common/askService'

interface Answer {
  /** the new state, as each of the two names it */
  isdianzan?: unknown
  is_follow?: unknown
  /** the new number of likes */
  zannum?: Code
}

const running = new Set<string>()
/** What got no answer when it was asked last: the service may have done it all the same. */
const lost = new Set<string>()

/**
 * Likes and follows are switched on and off by the same request. This sends it, one at a time, and
 * gives the new state. A lost answer is asked for again. The service may be a step ahead of what the
 * user sees by then; it is told once more, so that their tap does what they `wanted`.
 */
export async function toggle(
  endpoint: 'user/dianzan' | 'club/follow',
  values: Values,
  wanted: boolean,
  options?: Options,
): Promise<{ isSet: boolean; zannum?: Code } | undefined> {
  const name = endpoint + JSON.stringify(values)
  if (running.has(name)) return undefined
  running.add(name)
  const send = async () => {
    const reply = await askService<Answer>(endpoint, values, { ...options, anywhere: true })
    const state = reply.data?.isdianzan ?? reply.data?.is_follow
    return { ...reply, isSet: state === undefined ? wanted : isOn(state) }
  }
  let reply = await send()
  if (reply.isLost && !reply.message) {
    lost.add(name)
    reply = await send()
  }
  if (reply.ok && reply.isSet !== wanted && lost.has(name)) reply = await send()
  running.delete(name)
  if (reply.isLost) {
    lost.add(name)
    sayLost(reply)
  }
  if (!reply.ok) return undefined
  lost.delete(name)
  return { isSet: reply.isSet, zannum: reply.data?.zannum }
}
