/*
 * Lets sample friends arrive for everybody in `referrers` and pays for their pickups. Each call
 * first adds the friends due since the last one, then pays what has been weighed. `played` and
 * `isPaid` remember what is done, so a second call at the same moment repeats nothing.
 */
import type { Call } from '../core/endpoint'
import { people, person } from '../core/people'
import { pick } from '../core/store'
import {
  isWeighed,
  pickupOf,
  type PlayedFriend,
  playedFriends,
  referrers,
  userNamed,
} from './friends'
import { payForPickup, payForShare } from './rewards'

/**
 * Brings everybody who invites a friend with each order step, up to a dozen, and pays for their
 * pickups once they are weighed.
 */
export function playFriends(call: Call): void {
  const { store, now, settings } = call
  const step = Number(settings.orderStepSeconds) * 1000
  for (const [username, { since, played }] of Object.entries(referrers(store))) {
    const due = Math.min(people.length, Math.floor((now - since) / step))
    const user = due > played && userNamed(store, username)
    if (!user) continue
    for (let count = played; count < due; count++) {
      const { username: name, passport } = person(people[count])
      const orderId = store.chance.number(16)
      // Reckoned from the friend's turn, not from `now`: when a late call catches up, count 2 has
      // still joined three steps after `since`.
      const joinedAt = since + (count + 1) * step
      playedFriends(store).push({ username, name, passport, joinedAt, orderId })
      payForShare(call, user)
    }
    referrers(store)[username].played = due
  }
  const isDue = (friend: PlayedFriend) =>
    Boolean(!friend.isPaid && friend.orderId && isWeighed(pickupOf(friend), call))
  for (const friend of pick(playedFriends(store), isDue)) {
    // Marked before the inviter is looked up, so a pickup whose inviter is not found is not tried
    // again.
    friend.isPaid = true
    const inviter = userNamed(store, friend.username)
    if (inviter) payForPickup(call, pickupOf(friend), { captain: inviter, inviter })
  }
}
