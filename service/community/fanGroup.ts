import type { Call } from '../core/endpoint'
import { content } from '../core/store'
import { give } from '../ledger/entries'
import type { User } from '../ledger/users'

/** Whoever has opened the invitation to the fan group counts as a member: by user name, since when. */
const members = content<Record<string, number>>('fanGroup', () => ({}))

export const isInFanGroup = ({ store }: Call, { username }: User) => username in members(store)

export function joinFanGroup(call: Call, user: User): void {
  if (isInFanGroup(call, user)) return
  members(call.store)[user.username] = call.now
  give(call, user, 'coins', 30, '加入粉丝社群')
}
