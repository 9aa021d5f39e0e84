import { type Call, Refusal } from '../core/endpoint'
import { content } from '../core/store'
import { roundSum } from './earnings'
import type { User } from './users'

/**
 * What a user can have: coins, hearts, reward money in yuan, environmental gold, growth, and cards
 * for a draw. The account keeps the sum under the name given here.
 */
const sums = {
  coins: 'credit',
  hearts: 'heart',
  money: 'money',
  gold: 'gold',
  growth: 'growths',
  cards: 'drawCards',
} as const satisfies Record<string, keyof User>

export type Asset = keyof typeof sums

const shortages: Partial<Record<Asset, string>> = {
  coins: '鹭鸟币余额不足！',
  hearts: '爱心余额不足！',
  cards: '抽奖卡不足！',
}

export interface Entry {
  asset: Asset
  /** less than 0 for what was taken */
  amount: number
  /** in the words of a statement */
  reason: string
  /** in milliseconds since 1970 */
  at: number
  /** the order or whatever else it is about */
  about?: string
}

/** By user name, the oldest first. */
const kept = content<Record<string, Entry[]>>('entries', () => ({}))

type Moment = Pick<Call, 'store' | 'areas' | 'now'>

/** All that a user has got and spent. */
export function entriesOf(call: Moment, user: User): Entry[] {
  return (kept(call.store)[user.username] ??= openAccount(call, user))
}

export function give(
  call: Moment,
  user: User,
  asset: Asset,
  amount: number,
  reason: string,
  about?: string,
): void {
  if (!(amount > 0)) return
  if (asset === 'coins') user.credittop += amount
  enter(call, user, { asset, amount, reason, at: call.now, ...(about && { about }) })
}

/** Takes what the user has, and refuses what isn't there. */
export function take(
  call: Moment,
  user: User,
  asset: Asset,
  amount: number,
  reason: string,
  about?: string,
): void {
  if (!(amount > 0)) return
  if (user[sums[asset]] < amount) throw new Refusal(shortages[asset] ?? '余额不足！')
  enter(call, user, { asset, amount: -amount, reason, at: call.now, ...(about && { about }) })
}

/** How much of something a user has ever got. */
export function everGot(call: Moment, user: User, asset: Asset): number {
  const got = entriesOf(call, user).filter((one) => one.asset === asset && one.amount > 0)
  return roundSum(got.reduce((sum, { amount }) => sum + amount, 0))
}

function enter(call: Moment, user: User, entry: Entry): void {
  entriesOf(call, user).push(entry)
  const sum = sums[entry.asset]
  user[sum] = roundSum(user[sum] + entry.amount)
}

/**
 * The samples of all areas. The oldest entry of each kind makes up for what they add and take, so
 * that the figures of a sample account stand in one place: its own record.
 */
function openAccount({ areas, now }: Moment, user: User): Entry[] {
  const samples = areas.flatMap(({ entries }) => entries?.(now)[user.username] ?? [])
  const openings = (Object.keys(sums) as Asset[]).flatMap((asset) => {
    const listed = samples.filter((one) => one.asset === asset)
    const amount = roundSum(user[sums[asset]] - listed.reduce((sum, one) => sum + one.amount, 0))
    const at = Math.min(user.regtime * 1000, ...listed.map((one) => one.at - 1))
    return amount ? [{ asset, amount, reason: '历史累计', at }] : []
  })
  return [...openings, ...samples].sort((one, other) => one.at - other.at)
}
