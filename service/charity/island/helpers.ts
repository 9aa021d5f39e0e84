/*
 * Works out who has helped a team, with how much and when. Collected orders from the store are
 * joined with an invented history into one list, newest first, which rankHelpers can then sum up
 * by user. describeHelp turns an entry of either list into a row for the client. The history is
 * computed again from the team and the current time on each call and is not stored.
 */
import { dayText } from '../../../rules/dates'
import { collectedOn } from '../../campaigns/collected'
import type { Team } from '../../campaigns/teams'
import type { Call } from '../../core/endpoint'
import { people } from '../../core/people'
import { weighed } from '../../ledger/earnings'
import { collectedAt } from '../../ledger/orders'
import { personOf } from '../../ledger/users'

interface Help {
  username: string
  kilograms: number
  /** in milliseconds since 1970 */
  at: number
}

const day = 86_400_000
const earlier = 28

/** What the people who are played have brought to a team. */
function history({ itemid, before }: Team, now: number): Help[] {
  // Never more than 28 entries, and none for a team without earlier helpers. For team 601 the
  // first brings 4 + 601 % 19 = 16 kg, the second 4 + 608 % 19 = 4 kg; the range is 4 to 22. They
  // lie 2.3 days apart, so the 28th is 64.4 days old.
  const helpers = Math.min(earlier, before.clothesHelpers + before.bookHelpers)
  return Array.from({ length: helpers }, (_, place) => ({
    username: people[(place * 5 + Number(itemid)) % people.length],
    kilograms: 4 + ((place * 7 + Number(itemid)) % 19),
    at: now - (place + 1) * 2.3 * day,
  }))
}

/** Whoever has helped a team, the newest first. */
export function helpsOf(call: Call, team: Team): Help[] {
  const orders = collectedOn(call.store, team.channel).map((order) => ({
    username: order.username,
    kilograms: weighed(order),
    at: collectedAt(order, call),
  }))
  return [...orders, ...history(team, call.now)].toSorted((one, other) => other.at - one.at)
}

/**
 * Looks at collected orders alone, not at the invented history. Without a username no order
 * matches and the answer is false.
 */
export const hasHelped = ({ store }: Call, { channel }: Team, username?: string) =>
  collectedOn(store, channel).some((order) => order.username === username)

/** One row for each helper, who brought most first. */
export function rankHelpers(helps: Help[]): Help[] {
  const sums = new Map<string, Help>()
  for (const one of helps) {
    const known = sums.get(one.username)
    // Rounded to one decimal at each step, which keeps floating-point noise out of the sum: 16 and
    // 4.25 give 20.3. The entry is a new object, so the list passed in stays unchanged, and it
    // keeps the date seen first, which is the latest when the input comes from helpsOf.
    const kilograms = Math.round(((known?.kilograms ?? 0) + one.kilograms) * 10) / 10
    sums.set(one.username, { ...(known ?? one), kilograms })
  }
  return [...sums.values()].toSorted((one, other) => other.kilograms - one.kilograms)
}

export function describeHelp({ store }: Call, { username, kilograms, at }: Help) {
  const created = dayText(new Date(at))
  return { username, ...personOf(store, username), weight: kilograms, created }
}
