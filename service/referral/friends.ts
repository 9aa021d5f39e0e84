import { orderStatus } from '../../rules/orders'
import type { Call } from '../core/endpoint'
import { people } from '../core/people'
import { content, look, pickOne, type Store } from '../core/store'
import { earningsOf, roundSum, weighed } from '../ledger/earnings'
import { type Order, ordersOf, statusOf } from '../ledger/orders'
import { sampleOrder } from '../ledger/sampleOrder'
import { type User, users } from '../ledger/users'
import { sampleFriends } from './sampleFriends'

/** Somebody who came through a user's invitation, played by the service: nobody logs in as them. */
export interface PlayedFriend {
  /** who invited them */
  username: string
  /** their own user name, and their nickname */
  name: string
  passport: string
  /** in milliseconds since 1970; they book their pickup at once, … */
  joinedAt: number
  /** … unless they have no order number */
  orderId?: string
  /** a sample's pickup stands still there, as in `Order` */
  standsAt?: number
  /** the friend who invited them in turn */
  through?: string
  /** something about the account is odd: it doesn't count as a new user */
  isAbnormal?: true
  isPaid?: true
}

/** Who can invite: a captain, partner or recommendation officer. */
interface Referrer {
  /** the invitation code, in digits */
  code: string
  since: number
  /** how many friends have been played for them */
  played: number
  hasSeenCentre?: true
}

/** How a user came: who leads their team now, and who brought them first. */
interface Origin {
  captain?: string
  inviter?: string
  at: number
}

/** One of somebody's friends, played or not. */
export interface Member {
  username: string
  passport: string
  joinedAt: number
  isAbnormal: boolean
  orders: Order[]
}

export const playedFriends = content<PlayedFriend[]>('playedFriends', sampleFriends)
const origins = content<Record<string, Origin>>('origins', () => ({}))
export const referrers = content<Record<string, Referrer>>('referrers', (now) => ({
  luniao: { code: '620318', since: now, played: people.length, hasSeenCentre: true },
}))

export const referrerOf = (store: Store, { username }: User): Referrer | undefined =>
  referrers(store)[username]

/** Gives a user an invitation code; from now on friends come. */
export function startReferring({ store, now }: Call, { username }: User): Referrer {
  const all = referrers(store)
  const codes = new Set(Object.values(all).map(({ code }) => code))
  const newCode = (): string => {
    const code = String(store.chance.between(100_000, 660_000))
    return codes.has(code) ? newCode() : code
  }
  return (all[username] ??= { code: newCode(), since: now, played: 0 })
}

export function findByCode({ store }: Call, code: string): User | undefined {
  const [username] = Object.entries(referrers(store)).find(([, one]) => one.code === code) ?? []
  return userNamed(store, username)
}

export const userNamed = (store: Store, name?: string): User | undefined =>
  pickOne(users(store), ({ username }) => username === name)

export const originOf = (store: Store, { username }: User): Origin | undefined =>
  origins(store)[username]

/** Notes who has brought a user, or whose team they are in now. */
export function bringUser({ store, now }: Call, { username }: User, origin: Partial<Origin>): void {
  const known: Origin | undefined = origins(store)[username]
  origins(store)[username] = { ...(known ?? { at: now }), ...origin }
}

const regions = [
  { province: '浙江省', city: '杭州市', district: '西湖区' },
  { province: '江苏省', city: '南京市', district: '鼓楼区' },
  { province: '上海市', city: '上海市', district: '浦东新区' },
  { province: '四川省', city: '成都市', district: '锦江区' },
]

/** A played friend's pickup, as real users have theirs. */
export function pickupOf(friend: PlayedFriend): Order {
  const { name, joinedAt, orderId = '', standsAt, isPaid } = friend
  const number = Number(orderId.slice(-2))
  const order = sampleOrder(joinedAt)(orderId, 0, 0, {
    username: name,
    standsAt,
    weight: number % 3 ? '10-20KG' : '5-10KG',
    address: '',
    ...regions[number % regions.length],
  })
  return isPaid ? { ...order, earned: earningsOf(order) } : order
}

const memberOf = (friend: PlayedFriend): Member => ({
  username: friend.name,
  passport: friend.passport,
  joinedAt: friend.joinedAt,
  isAbnormal: Boolean(friend.isAbnormal),
  orders: friend.orderId ? [pickupOf(friend)] : [],
})

/** Whom a user has brought, the latest first. */
export function friendsOf(store: Store, username: string): Member[] {
  const ofPlay = look(playedFriends(store)).filter(
    (one) => one.username === username && !one.through,
  )
  const real = Object.entries(origins(store)).flatMap(([name, origin]) => {
    const user = origin.inviter === username && userNamed(store, name)
    if (!user) return []
    const { passport } = user
    const orders = ordersOf(store, name)
    return [{ username: name, passport, joinedAt: origin.at, isAbnormal: false, orders }]
  })
  return [...ofPlay.map(memberOf), ...real].sort((one, other) => other.joinedAt - one.joinedAt)
}

/** Whom a friend of a user's has brought. */
export function friendsThrough(store: Store, username: string, friend: string): Member[] {
  const ofPlay = look(playedFriends(store)).filter(
    (one) => one.username === username && one.through === friend,
  )
  return [...ofPlay.map(memberOf), ...(userNamed(store, friend) ? friendsOf(store, friend) : [])]
}

export function isWeighed(order: Order, call: Call): boolean {
  const status = statusOf(order, call)
  return status === orderStatus.inTransit || status === orderStatus.signed
}

/** The kilograms that were collected with these pickups. */
export function collected(orders: Order[], call: Call): number {
  const pickups = orders.filter((order) => order.type !== 'appliances' && isWeighed(order, call))
  return roundSum(pickups.reduce((sum, order) => sum + weighed(order), 0))
}
