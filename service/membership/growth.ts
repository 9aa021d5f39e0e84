import { dayText } from '../../rules/dates'
import { isBarred } from '../booking/checks'
import type { Call } from '../core/endpoint'
import { type Asset, type Entry, entriesOf, give } from '../ledger/entries'
import { ordersOf } from '../ledger/orders'
import type { User } from '../ledger/users'
import { hasSoldPhone } from '../trade/phones/orders'

/** The first day of the thirteen months that count, the current one among them. */
function firstDay(now: number): number {
  const today = new Date(now)
  return new Date(today.getFullYear(), today.getMonth() - 12, 1).getTime()
}

/** The last day on which growth counts. */
function lastDay(at: number): Date {
  const gained = new Date(at)
  return new Date(gained.getFullYear(), gained.getMonth() + 13, 0)
}

/** What has raised a user's growth value and still counts, the newest first. */
export function growthEntries(call: Call, user: User): Entry[] {
  const start = firstDay(call.now)
  return entriesOf(call, user)
    .filter(({ asset, at }) => asset === 'growth' && at >= start)
    .toReversed()
}

/** The three parts of the base score, of a hundred points each, with what they rest on. */
export function baseScore(call: Call, user: User) {
  const handedIn = ordersOf(call.store, user.username).filter(({ earned }) => earned)
  const has = (type: string) => handedIn.some((order) => order.type === type)
  const recycling = [
    { type: 'mobile', title: '回收手机1次', award: 20, isDone: hasSoldPhone(call, user) },
    { type: 'book', title: '回收书籍1次', award: 30, isDone: has('book') },
    { type: 'clothes', title: '回收衣服1次', award: 50, isDone: has('clothes') },
  ]
  const profile = [
    { title: '填写昵称', award: 20, isDone: !user.passport.startsWith('鹭友') },
    { title: '填写性别', award: 20, isDone: Boolean(user.gender) },
    { title: '填写生日', award: 30, isDone: Boolean(user.birthday) },
    { title: '绑定手机号', award: 30, isDone: Boolean(user.mobile) },
  ]
  return { recycling, profile, reputation: isBarred(user) ? 0 : 100 }
}

export const scoreOf = (parts: { award: number; isDone: boolean }[]) =>
  parts.reduce((sum, { award, isDone }) => sum + (isDone ? award : 0), 0)

/** The growth value: what the account is worth now, and what it has gained. */
export function growthOf(call: Call, user: User) {
  const { recycling, profile, reputation } = baseScore(call, user)
  const base = scoreOf(recycling) + scoreOf(profile) + reputation
  const gained = growthEntries(call, user).reduce((sum, { amount }) => sum + amount, 0)
  return { base, gained, whole: base + gained }
}

/** The last day with a growth value of so much, if nothing more is gained; none when the base score is enough. */
export function heldUntil(call: Call, user: User, value: number): Date | undefined {
  let held = growthOf(call, user).base
  if (held >= value) return undefined
  // the newest entries hold it until the oldest of those that it takes is too old
  const oldest = growthEntries(call, user).find(({ amount }) => (held += amount) >= value)
  return oldest && lastDay(oldest.at)
}

/** How often something has raised the growth value today, or has brought something else. */
export function timesToday(
  call: Call,
  user: User,
  reason: string,
  asset: Asset = 'growth',
): number {
  const today = dayText(new Date(call.now))
  return entriesOf(call, user).filter(
    (one) => one.asset === asset && one.reason === reason && dayText(new Date(one.at)) === today,
  ).length
}

/** Gives the growth of a daily task, as often as the day allows. */
export function growDaily(
  call: Call,
  user: User,
  { title, award, times }: { title: string; award: number; times: number },
): void {
  if (timesToday(call, user, title) < times) give(call, user, 'growth', award, title)
}
