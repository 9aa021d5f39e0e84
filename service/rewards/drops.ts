import { dayText } from '../../rules/dates'
import type { Call } from '../core/endpoint'
import { content, look } from '../core/store'
import { give } from '../ledger/entries'
import { type User, users } from '../ledger/users'

/** Water that somebody has given to the tree of all users: by hand, by a share, or by a friend who came. */
export interface Drop {
  username: string
  type: 'qiandao' | 'share' | 'invite'
  /** in milliseconds since 1970 */
  at: number
}

const day = 86_400_000

/** The newest first. */
export const drops = content<Drop[]>('treeDrops', (now) => {
  const sample = (type: Drop['type'], days: number): Drop => ({
    username: 'luniao',
    type,
    at: now - days * day,
  })
  return [sample('qiandao', 1), sample('share', 3), sample('qiandao', 3)]
})

/** How tall the tree can get, from the top: drops from which it is so tall, and the coins for all. */
export const stages = [
  { from: 20_000, coins: 66_666 },
  { from: 10_000, coins: 30_000 },
  { from: 3000, coins: 10_000 },
  { from: 0, coins: 0 },
]

const monthOf = (moment: number) => dayText(new Date(moment)).slice(0, 7)

/** Each month has a tree of its own, which others have watered as well. */
const tree = content<{ month: string; amount: number }>('tree', (now) => ({
  month: monthOf(now),
  amount: 9999,
}))

export const amountOf = ({ store }: Call) => tree(store).amount

export function addDrop(call: Call, { username }: User, type: Drop['type']): void {
  drops(call.store).unshift({ username, type, at: call.now })
  tree(call.store).amount++
}

export const dropsOf = ({ store }: Call, { username }: User): Drop[] =>
  look(drops(store)).filter((one) => one.username === username)

export const wateringsOf = (call: Call, user: User): number =>
  dropsOf(call, user).filter(({ type }) => type === 'qiandao').length

/** When a month has ended, its coins are shared out by drops, and a new tree is planted. */
export function settleTree(call: Call): void {
  const { month, amount } = tree(call.store)
  if (month === monthOf(call.now)) return
  const { coins } = stages.find(({ from }) => amount >= from)!
  const given = look(drops(call.store)).filter(({ at }) => monthOf(at) === month)
  for (const username of new Set(given.map((one) => one.username))) {
    const user = users(call.store).find((one) => one.username === username)
    const own = given.filter((one) => one.username === username).length
    if (user) give(call, user, 'coins', Math.floor((coins * own) / amount), '浇水种树瓜分鹭鸟币')
  }
  Object.assign(tree(call.store), { month: monthOf(call.now), amount: 9999 })
}
