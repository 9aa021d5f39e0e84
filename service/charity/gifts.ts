import { dayText } from '../../rules/dates'
import { type Call, Refusal } from '../core/endpoint'
import { people } from '../core/people'
import { content, look, type Store } from '../core/store'
import { giveDailyCard } from '../ledger/cards'
import { type Entry, give, take } from '../ledger/entries'
import { type User, users } from '../ledger/users'
import type { Chance } from '../core/world'
import { type Cause, causes, findCause } from './causes'

/** What somebody has given to a cause. */
export interface Gift {
  id: string
  username: string
  /** the cause's key */
  cause: string
  amount: number
  kind: 'hearts' | 'coins'
  /** in milliseconds since 1970 */
  at: number
}

const gifts = content<Gift[]>('gifts', sampleGifts)

/** All gifts that fit, the newest first, to look at. */
export function giftsOf(store: Store, fits: (gift: Gift) => boolean): Gift[] {
  return look(gifts(store))
    .filter(fits)
    .toSorted((one, other) => other.at - one.at)
}

export const sumOf = (found: Gift[]) => found.reduce((sum, { amount }) => sum + amount, 0)

/** Hearts and coins that came in for a cause: what it had before this service, and the gifts. */
export function raisedFor({ store }: Call, cause: Cause): number {
  return cause.before + sumOf(giftsOf(store, (gift) => gift.cause === cause.key))
}

export const isReached = (call: Call, cause: Cause) =>
  cause.target > 0 && raisedFor(call, cause) >= cause.target

function keep(store: Store, gift: Omit<Gift, 'id'>): Gift {
  const kept = { id: store.chance.hex(8), ...gift }
  gifts(store).push(kept)
  return kept
}

/** The gift whose certificate is opened. */
export function openGift(store: Store, id: string): Gift | undefined {
  return look(gifts(store)).find((one) => one.id === id)
}

/** Hearts and coins that a user has given to all causes: the medals go by that. */
export function givenBy({ store }: Call, { username }: User): number {
  return sumOf(giftsOf(store, (gift) => gift.username === username))
}

const names = { hearts: '爱心', coins: '鹭鸟币' }

/** Takes a gift from the balance and books it, in one step. */
export function donate(
  call: Call,
  user: User,
  cause: Cause,
  amount: number,
  kind: Gift['kind'],
): Gift {
  if (cause.isOver || isReached(call, cause)) throw new Refusal('项目结束啦，看看其他项目吧')
  if (!Number.isInteger(amount) || amount < cause.least) {
    throw new Refusal(`至少捐${cause.least}${kind === 'hearts' ? '颗' : '个'}${names[kind]}哦`)
  }
  take(call, user, kind, amount, `捐助${cause.title}`, cause.key)
  giveDailyCard(call, user, 'heart_count')
  return keep(call.store, { username: user.username, cause: cause.key, amount, kind, at: call.now })
}

/** A pickup that was booked for a cause is a gift to it, once it is weighed. */
export function bookPickup(call: Call, user: User, family: Cause['family'], amount: number): void {
  const cause = causes.find((one) => one.family === family && !one.isOver)
  if (!cause || amount <= 0) return
  keep(call.store, {
    username: user.username,
    cause: cause.key,
    amount,
    kind: 'coins',
    at: call.now,
  })
}

const day = 86_400_000

/** Donors who are played give little, so that a visitor can lead the day. */
function playedGift(chance: Chance, cause: Cause, place: number, at: number): Gift {
  return {
    id: chance.hex(8),
    username: people[(place * 5 + cause.key.length) % people.length],
    cause: cause.key,
    amount: Math.max(cause.least, 1 + ((place * 7) % 4)),
    kind: place % 3 ? 'hearts' : 'coins',
    at,
  }
}

/** What the sample account gave, to each family of causes: days ago, cause, amount and kind. */
const own: [days: number, cause: string, amount: number, kind: Gift['kind']][] = [
  [6, 'crowd-41', 10, 'coins'],
  [19, 'zz', 5, 'hearts'],
  [66, 'sell-8', 3, 'hearts'],
  [70, 'crowd-38', 20, 'coins'],
  [95, 'zz', 6, 'hearts'],
  [130, 'pearl-21', 10, 'hearts'],
]

function sampleGifts(now: number, chance: Chance): Gift[] {
  const played = causes.flatMap((cause) =>
    Array.from({ length: cause.isOver ? 6 : 24 }, (_, place) =>
      playedGift(
        chance,
        cause,
        place,
        now - (place * 0.9 + 1.2) * day - (cause.isOver ? 60 * day : 0),
      ),
    ),
  )
  const given = own.map(([days, cause, amount, kind], place) => ({
    id: `7d3f9a1c5b20e8${String(place).padStart(2, '0')}`,
    username: 'luniao',
    cause,
    amount,
    kind,
    at: now - days * day,
  }))
  return [...played, ...given]
}

/** The same in the ledger of the sample account. */
export function giftEntries(now: number): Record<string, Entry[]> {
  const luniao = own.map(([days, cause, amount, asset]) => ({
    asset,
    amount: -amount,
    reason: `捐助${findCause(cause).title}`,
    at: now - days * day,
    about: cause,
  }))
  return { luniao }
}

/** The last day whose first three were rewarded, and the last on which the played donors gave. */
const days = content('giftDays', () => ({ rewarded: '', played: '' }))

const prizes = [50, 40, 30]

/** A day's donors, who gave most first. */
export function rankingOf(store: Store, date: string) {
  const found = giftsOf(store, ({ at }) => dayText(new Date(at)) === date)
  const donors = [...new Set(found.map(({ username }) => username))].map((username) => {
    const given = found.filter((one) => one.username === username)
    const hearts = sumOf(given.filter(({ kind }) => kind === 'hearts'))
    const amount = sumOf(given)
    return { username, amount, kind: hearts * 2 >= amount ? 'heart' : 'credit' }
  })
  return donors.toSorted((one, other) => other.amount - one.amount)
}

/** With a new day, the first three of each day since get their coins, and the played donors give again. */
export function settleGifts(call: Call): void {
  const { store, now } = call
  const today = dayText(new Date(now))
  const state = days(store)
  if (state.played === today) return
  state.played = today
  const running = causes.filter(({ isOver }) => !isOver)
  const start = new Date(`${today}T00:00`).getTime()
  for (let place = 0; place < 5; place++) {
    const at = start + ((now - start) * (place + 1)) / 6
    gifts(store).push(
      playedGift(
        store.chance,
        running[place % running.length],
        place + new Date(now).getDate(),
        at,
      ),
    )
  }
  const yesterday = dayText(new Date(start - day / 2))
  const rewarded = state.rewarded || dayText(new Date(start - day * 1.5))
  state.rewarded = yesterday
  for (let noon = start - day / 2; dayText(new Date(noon)) > rewarded; noon -= day) {
    rewardDay(call, dayText(new Date(noon)))
  }
}

function rewardDay(call: Call, date: string): void {
  for (const [place, { username }] of rankingOf(call.store, date).slice(0, 3).entries()) {
    const user = users(call.store).find((one) => one.username === username)
    if (user) give(call, user, 'coins', prizes[place], `爱心排行第${place + 1}名奖励`)
  }
}
