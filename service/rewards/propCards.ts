import { dayText, endOfDay } from '../../rules/dates'
import { type Call, Refusal } from '../core/endpoint'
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
  /** what has brought it, and for which period of the lottery */
  kind: PropCardKind | 'member'
  source?: string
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
const propCards = content<PropCard[]>('propCards', (now) => {
  const sample = (kind: PropCardKind, got: number, more: Partial<PropCard> = {}): PropCard => {
    const { days, ...card } = kinds[kind]
    const from = now - got * day
    const id = `sample-${kind}-${got}`
    return {
      id,
      username: 'luniao',
      kind,
      ...card,
      from,
      to: from + days * day,
      isKnown: true,
      ...more,
    }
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

/** Gives a card, for something done in a period of the lottery where that is named. */
export function givePropCard(
  { store, now }: Call,
  { username }: User,
  kind: PropCardKind,
  source?: string,
): void {
  const { days, ...card } = kinds[kind]
  const to = now + days * day
  propCards(store).unshift({
    id: store.chance.hex(16),
    username,
    kind,
    ...(source && { source }),
    ...card,
    from: now,
    to,
    // the result that it consoles for tells of it
    ...(kind === 'comfort' && { isKnown: true }),
  })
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
  propCards(call.store).unshift({ ...card, kind: 'member', from: call.now, to })
  return own()
}

export function usablePropCards(call: Call, user: User): readonly PropCard[] {
  return propCardsOf(call, user).filter(({ period, to }) => !period && to > call.now)
}

/** Uses cards of a user's in a period; one that can't be used any more refuses them all. */
export function usePropCards(call: Call, user: User, ids: string[], period: string): void {
  const usable = new Set(usablePropCards(call, user).map(({ id }) => id))
  if (!ids.every((id) => usable.has(id))) throw new Refusal('这张概率卡已经不能使用了')
  for (const card of pick(propCards(call.store), ({ id }) => ids.includes(id))) card.period = period
}

/** How many cards have come since the user was last told of them. */
export function tellNewCards(call: Call, user: User): number {
  const fresh = usablePropCards(call, user).filter(({ isKnown }) => !isKnown)
  const ids = new Set(fresh.map(({ id }) => id))
  for (const card of pick(propCards(call.store), ({ id }) => ids.has(id))) card.isKnown = true
  return ids.size
}
