import { randomUUID } from 'node:crypto'
import { dayText, later } from '../../rules/dates'
import type { Call } from '../core/endpoint'
import { content, look, pick } from '../core/store'
import type { User } from '../ledger/users'
import { levelOf } from '../membership/member'

/** A card that raises its owner's win value in one period of the lottery. */
export interface PropCard {
  id: string
  username: string
  name: string
  /** what it adds */
  num: number
  /** in milliseconds since 1970 */
  from: number
  to: number
  /** the period in which it was used */
  period?: string
  /** whether its owner has been told of it */
  isKnown?: true
}

/** What brings a card: its name, what it adds, and for how many days it can be used. */
const kinds = {
  pickup: { name: '旧衣回收中奖卡', num: 5, days: 30 },
  browse: { name: '浏览任务中奖卡', num: 3, days: 30 },
  group: { name: '粉丝社群中奖卡', num: 2, days: 30 },
  comfort: { name: '参与鼓励中奖卡', num: 1, days: 30 },
}

export type PropCardKind = keyof typeof kinds

const day = 86_400_000

/** The newest comes first. */
const propCards = content<PropCard[]>('propCards', () => {
  const now = Date.now()
  const sample = (kind: PropCardKind, got: number, more: Partial<PropCard> = {}): PropCard => {
    const { days, ...card } = kinds[kind]
    const from = now - got * day
    const id = `sample-${kind}-${got}`
    return { id, username: 'luniao', ...card, from, to: from + days * day, isKnown: true, ...more }
  }
  return [
    sample('browse', 2),
    sample('pickup', 6),
    sample('browse', 9, { period: 'sample' }),
    sample('group', 17, { period: 'sample' }),
    sample('comfort', 29, { to: endOfDay(now) }),
    sample('comfort', 44),
  ]
})

const endOfDay = (now: number) => later(new Date(now), 1).getTime() - 1000

export function givePropCard({ store, now }: Call, user: User, kind: PropCardKind): void {
  const { days, ...card } = kinds[kind]
  const to = now + days * day
  const id = randomUUID()
  propCards(store).unshift({ id, username: user.username, ...card, from: now, to })
}

/** All cards of a user, to look at; the one of the member level comes by itself once a month. */
export function propCardsOf(call: Call, user: User): readonly PropCard[] {
  const { odds } = levelOf(call, user)
  const month = dayText(new Date(call.now)).slice(0, 7)
  const id = `${month} ${user.username}`
  const own = () => look(propCards(call.store)).filter(({ username }) => username === user.username)
  if (!odds || own().some((card) => card.id === id)) return own()
  const to = endOfDay(new Date(`${month}-01T00:00`).setMonth(new Date(call.now).getMonth() + 1, 0))
  const card = { id, username: user.username, name: '会员专属中奖卡', num: odds }
  propCards(call.store).unshift({ ...card, from: call.now, to })
  return own()
}

export function usablePropCards(call: Call, user: User): readonly PropCard[] {
  return propCardsOf(call, user).filter(({ period, to }) => !period && to > call.now)
}

/** The same, to be changed. */
export function pickPropCards(call: Call, ids: readonly string[]): PropCard[] {
  return pick(propCards(call.store), ({ id }) => ids.includes(id))
}
