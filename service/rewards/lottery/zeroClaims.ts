import { minuteText } from '../../../rules/dates'
import { type Call, Refusal } from '../../core/endpoint'
import { avatarOf, people, person } from '../../core/people'
import { content, look, pick } from '../../core/store'
import { roundSum } from '../../ledger/earnings'
import { type User, users } from '../../ledger/users'
import { pickLines } from '../../mall/orders'
import { orderPrize } from '../../mall/prizes'
import { memberLevel } from '../../membership/member'
import { findPeriod, lastPeriodWith, type Period, playedPeople } from './periods'

/** Somebody gets the prize of a period for nothing, once enough friends have helped. */
export interface ZeroClaim {
  username: string
  /** the period */
  period: string
  /** in milliseconds since 1970 */
  startedAt: number
  contact: { truename: string; mobile: string; address: string }
  /** the order that it has become */
  order?: string
  /** so many friends have helped in a sample, which stands still */
  standsAt?: number
  /** the friends look like no real ones: the customer service has to see to it */
  isBlocked?: true
}

/** What each friend takes off the price: the first ones the most. */
const cuts = [0.38, 0.26, 0.18, 0.11, 0.07]
export const friendsNeeded = cuts.length

/** the member level from which it is open */
const fromLevel = 3

const day = 86_400_000
/** how long friends can help, and how long the prize of a period can be had */
const claimTime = day
const offerTime = 3 * day

/** The newest comes first. */
const claims = content<ZeroClaim[]>('zeroClaims', (now) => {
  const contact = {
    truename: '陈小鹭',
    mobile: '13800000001',
    address: '上海市徐汇区漕溪北路398弄12号1602室',
  }
  const sample = (title: string, days: number, more: Partial<ZeroClaim>): ZeroClaim => {
    const { id, startsAt } = lastPeriodWith(title, now - days * day)!
    return { username: 'luniao', period: id, startedAt: startsAt, contact, ...more }
  }
  return [
    sample('头戴式降噪耳机', 1.2, { standsAt: 2 }),
    sample('316不锈钢保温杯', 24, { standsAt: friendsNeeded, order: '3302318846' }),
  ]
})

export function claimsOf({ store }: Call, { username }: User): ZeroClaim[] {
  return look(claims(store)).filter((one) => one.username === username)
}

export const canClaim = (call: Call, user: User) => memberLevel(call, user) >= fromLevel

export function startClaim(
  call: Call,
  user: User,
  period: Period,
  contact: ZeroClaim['contact'],
): void {
  if (!canClaim(call, user)) throw new Refusal(`会员等级达到V${fromLevel}才能参与0元购`)
  const own = claimsOf(call, user)
  const running = own.find((claim) => progressOf(call, claim).state === 'running')
  if (running) {
    if (running.period === period.id) return
    throw new Refusal('您有一个0元购正在进行中，完成后再来吧')
  }
  if (own.some((claim) => claim.period === period.id && claim.order)) {
    throw new Refusal('您已经购买过该商品了')
  }
  if (period.startsAt > call.now) throw new Refusal('这一期还没有开始')
  if (piecesLeft(call, period) <= 0) throw new Refusal('当前商品已被抢光')
  if (hasEnded(call, period)) throw new Refusal('这一期的0元购已经结束了')
  if (!contact.truename || !contact.mobile || !contact.address) throw new Refusal('请选择地址')
  const { username } = user
  claims(call.store).unshift({ username, period: period.id, startedAt: call.now, contact })
}

/** The people who are played and have had the prize by now; the last piece is left for users. */
export function playedClaimers({ now, settings }: Call, period: Period) {
  const { pieces } = period.prize
  const steps = (now - period.startsAt) / (Number(settings.orderStepSeconds) * 1000)
  const count = pieces ? Math.min(pieces - 1, Math.floor(steps / 2)) : 4
  return playedPeople(period, Math.max(0, count))
}

/** How many of a prize can still be had for nothing; who had begun with the last one in stock gets theirs too. */
export function piecesLeft(call: Call, period: Period): number {
  const { pieces } = period.prize
  const sent = look(claims(call.store)).filter((one) => one.period === period.id && one.order)
  return pieces && Math.max(0, pieces - playedClaimers(call, period).length - sent.length)
}

export const hasEnded = ({ now }: Call, { startsAt }: Period) => now >= startsAt + offerTime
export const offerEnd = ({ startsAt }: Period) => startsAt + offerTime

/** One friend helps with each step of an order. */
export function progressOf({ now, settings }: Call, claim: ZeroClaim) {
  const { startedAt, standsAt, order, isBlocked } = claim
  const step = Number(settings.orderStepSeconds) * 1000
  const until = startedAt + claimTime
  const steps = Math.floor((Math.min(now, until) - startedAt) / step)
  const helped = standsAt ?? (isBlocked ? Math.min(2, steps) : Math.min(friendsNeeded, steps))
  const state = order ? 'done' : now < until || helped >= friendsNeeded ? 'running' : 'failed'
  return { helped, state, until } as const
}

/** The friends who have helped, the last one first, with what each took off the price. */
export function helpersOf(call: Call, claim: ZeroClaim) {
  const { prize } = findPeriod(claim.period)!
  const step = Number(call.settings.orderStepSeconds) * 1000
  const first = Number(claim.period) % people.length
  const taken = (place: number) => roundSum(prize.yuan * cuts[place])
  const others = (place: number) =>
    roundSum(cuts.slice(0, place).reduce((sum, _, before) => sum + taken(before), 0))
  return Array.from({ length: progressOf(call, claim).helped }, (_, place) => {
    const { username, passport } = person(people[(first + place) % people.length])
    const isLast = place === friendsNeeded - 1
    return {
      avatar: avatarOf(username),
      passport,
      created: minuteText(claim.startedAt + (place + 1) * step),
      price: isLast ? roundSum(prize.yuan - others(place)) : taken(place),
    }
  }).toReversed()
}

/** Who has got enough help finds the goods among the orders of the mall. */
export function settleClaims(call: Call): void {
  const isFull = (claim: ZeroClaim) =>
    !claim.order && progressOf(call, claim).helped >= friendsNeeded
  for (const claim of pick(claims(call.store), isFull)) {
    const user = users(call.store).find(({ username }) => username === claim.username)!
    claim.order = orderPrize(call, user, findPeriod(claim.period)!.prize, claim.contact)
  }
}

/** How the records call the end of a claim. */
export function endText({ store }: Call, { order }: ZeroClaim): string {
  if (!order) return '未完成'
  const [line] = pickLines(store, ({ gid }) => gid === order)
  if (line?.status === '8') return '卖家关闭'
  return line?.status === '2' ? '待审核' : '已发货'
}
