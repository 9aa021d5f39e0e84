import { type Call, Refusal } from '../core/endpoint'
import { content, look, pickOne } from '../core/store'
import { roundSum } from './earnings'
import { type User, users } from './users'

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
  /** what was taken before has come back: nothing new was earned */
  isReturned?: true
}

/** By user name, the oldest first. */
const kept = content<Record<string, Entry[]>>('entries', () => ({}))

type Moment = Pick<Call, 'store' | 'areas' | 'now'>

/** All that a user has got and spent, to look at. */
export function entriesOf(call: Moment, user: User): readonly Entry[] {
  return look(accountOf(call, user))
}

function accountOf(call: Moment, user: User): Entry[] {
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
  enter(call, user, { asset, amount, reason, at: call.now, ...(about && { about }) })
}

/** Gives back what was taken for something that came to nothing. */
export function giveBack(
  call: Moment,
  user: User,
  asset: Asset,
  amount: number,
  reason: string,
  about: string,
): void {
  if (!(amount > 0)) return
  enter(call, user, { asset, amount, reason, at: call.now, about, isReturned: true })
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
  if (keptOf(call, user)[sums[asset]] < amount) throw new Refusal(shortages[asset] ?? '余额不足！')
  enter(call, user, { asset, amount: -amount, reason, at: call.now, ...(about && { about }) })
}

/** How much of something a user has ever got. */
export function everGot(call: Moment, user: User, asset: Asset): number {
  return gotIn(entriesOf(call, user).filter((one) => one.asset === asset))
}

function gotIn(entries: Entry[]): number {
  return sumOf(entries.filter(({ amount, isReturned }) => amount > 0 && !isReturned))
}

function sumOf(entries: Entry[]): number {
  return roundSum(entries.reduce((sum, { amount }) => sum + amount, 0))
}

/** The account itself: what `look` gave is a copy, and whatever it got would be lost. */
function keptOf({ store }: Moment, user: User): User {
  return pickOne(users(store), ({ username }) => username === user.username) ?? user
}

function enter(call: Moment, owner: User, entry: Entry): void {
  const { asset, amount, isReturned } = entry
  const user = keptOf(call, owner)
  accountOf(call, user).push(entry)
  user[sums[asset]] = roundSum(user[sums[asset]] + amount)
  if (asset === 'coins' && amount > 0 && !isReturned) user.credittop += amount
}

/**
 * The samples of all areas. The oldest entries of each kind make up for what they add and take, so
 * that the figures of a sample account stand in one place: its own record.
 */
function openAccount({ areas, now, store }: Moment, user: User): Entry[] {
  const samples = areas.flatMap(({ entries }) => entries?.(now, store)[user.username] ?? [])
  const openings = (Object.keys(sums) as Asset[]).flatMap((asset) => {
    const listed = samples.filter((one) => one.asset === asset)
    const missing = roundSum(user[sums[asset]] - sumOf(listed))
    const earned = asset === 'coins' ? user.credittop - gotIn(listed) : 0
    const got = Math.max(missing, earned, 0)
    const at = Math.min(user.regtime * 1000, ...listed.map((one) => one.at - 1))
    return [
      { asset, amount: got, reason: '历史累计', at },
      { asset, amount: roundSum(missing - got), reason: '历史使用', at },
    ].filter(({ amount }) => amount)
  })
  return [...openings, ...samples].sort((one, other) => one.at - other.at)
}
