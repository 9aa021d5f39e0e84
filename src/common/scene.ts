import type { Query } from '@/platform/pages'
import { toJson } from './converter'
import { globalState } from './state'

/**
 * The values that a page was opened with. A scene, the text of pairs in a scanned code, stands for
 * all of them.
 */
export function readScene(query: Query): Partial<Query> {
  return query.scene ? toJson(query.scene) : query
}

/** Keeps through whom the user came to a page: a channel, or else the user who invited them. */
export function keepOrigin({ channelId, inviter }: Partial<Query>): void {
  if (channelId) globalState.channelId = channelId
  else if (inviter) globalState.inviter = inviter
}
