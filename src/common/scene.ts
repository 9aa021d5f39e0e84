import type { OpenPage, Query } from '@/platform/pages'
import { toJson } from './converter'
import { pageEntry } from './page-table'
import { globalState } from './state'

/**
 * The values that a page was opened with. A scene, the text of pairs in a scanned code, stands for
 * all of them.
 */
export function readScene(query: Query): Partial<Query> {
  return query.scene ? toJson(query.scene) : query
}

/** Keeps the channel through which the user came to a page; it runs before the page does anything. */
export function keepChannel({ route, query }: Pick<OpenPage, 'route' | 'query'>): void {
  const { channelId } = readScene(query)
  const { channelTo = 'channelId' } = pageEntry(route) ?? {}
  if (channelId && channelTo !== 'none') globalState[channelTo] = channelId
}

/** Keeps who invited the user to a page, unless they came through a channel. */
export function keepInviter({ channelId, inviter }: Partial<Query>): void {
  if (!channelId && inviter) globalState.inviter = inviter
}
