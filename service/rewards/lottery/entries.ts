import { type Call, Refusal } from '../../core/endpoint'
import { content, look, pick, pickOne } from '../../core/store'
import { give } from '../../ledger/entries'
import { type User, users } from '../../ledger/users'
import { pickLines } from '../../mall/orders'
import { orderPrize } from '../../mall/prizes'
import { givePropCard, type PropCardKind, propCardsOf } from '../propCards'
import { findPeriod, lastPeriodWith, type Period, playedWinners } from './periods'

/** Somebody takes part in a period. */
export interface LotteryEntry {
  username: string
  /** the period */
  period: string
  /** in milliseconds since 1970 */
  joinedAt: number
  /** the address that was chosen on joining, and where the prize goes */
  addressId?: string
  contact?: PrizeContact
  /** missing until the draw */
  result?: 'won' | 'lost'
  /** the order of the mall that the prize has become */
  order?: string
  /** whether the result has popped up, and whether the win was told to the community */
  isShown?: true
  isTold?: true
}

interface PrizeContact {
  truename: string
  mobile: string
  address: string
}

/** The win values at which the four levels begin; the last one wins. */
const levels = [0, 3, 6, 10]

const hour = 3_600_000
/** how long a prize waits for its address */
const claimTime = 30 * 24 * hour

/** The newest comes first. */
const entries = content<LotteryEntry[]>('lotteryEntries', (now) => {
  const sample = (title: string, hours: number, more: Partial<LotteryEntry>): LotteryEntry => {
    const { id, startsAt } = lastPeriodWith(title, now - hours * hour)!
    return { username: 'luniao', period: id, joinedAt: startsAt, isShown: true, ...more }
  }
  return [
    sample('316不锈钢保温杯', 20, { result: 'won', isShown: undefined }),
    sample('现金红包 8.88元', 44, { result: 'won', isTold: true }),
    sample('扫地机器人', 70, { result: 'lost' }),
    sample('护眼台灯', 150, { result: 'won', order: '3302745190' }),
    sample('再生棉四件套', 900, { result: 'won', isTold: true }),
  ]
})

export function entriesIn({ store }: Call, { username }: User): LotteryEntry[] {
  return look(entries(store)).filter((one) => one.username === username)
}

export function findEntry({ store }: Call, user: User | undefined, period: string) {
  return pickOne(entries(store), (one) => one.username === user?.username && one.period === period)
}

export function addEntry({ store }: Call, entry: LotteryEntry): void {
  entries(store).unshift(entry)
}

/** How many users take part in a period. */
export function countEntries({ store }: Call, { id }: Period): number {
  return look(entries(store)).filter(({ period }) => period === id).length
}

/** The win value that a user's cards have reached in a period, and the level that it means. */
export function oddsOf(call: Call, user: User, period: string) {
  const used = propCardsOf(call, user).filter((card) => card.period === period)
  const value = used.reduce((sum, { num }) => sum + num, 0)
  const level = levels.findLastIndex((least) => value >= least) + 1
  return { value, level, missing: level < levels.length ? levels[level] - value : 0 }
}

/** Draws what is due. A red packet is paid, goods are sent where the address is known. */
export function drawLottery(call: Call): void {
  const isDue = ({ result, period }: LotteryEntry) =>
    !result && findPeriod(period)!.drawnAt <= call.now
  for (const entry of pick(entries(call.store), isDue)) {
    const user = users(call.store).find(({ username }) => username === entry.username)!
    const { prize, id } = findPeriod(entry.period)!
    entry.result = oddsOf(call, user, id).level === levels.length ? 'won' : 'lost'
    if (entry.result === 'lost') givePropCard(call, user, 'comfort', id)
    else if (prize.isPacket) give(call, user, 'money', prize.yuan, '天天抽奖红包', id)
    else if (entry.contact) sendPrize(call, user, entry, entry.contact)
  }
}

/** What a user has won becomes an order of the mall, once. */
export function sendPrize(
  call: Call,
  user: User,
  entry: LotteryEntry,
  contact: PrizeContact,
): void {
  const state = stateOf(call, entry)
  if (state !== 'waiting') throw new Refusal(refusals[state] ?? '这一期没有中奖哦')
  const { title, picture, itemid } = findPeriod(entry.period)!.prize
  entry.order = orderPrize(call, user, { title, picture, itemid }, contact)
  entry.contact = contact
}

const refusals: Partial<Record<ReturnType<typeof stateOf>, string>> = {
  ordered: '这份奖品已经登记过收货信息了',
  sent: '这份奖品已经登记过收货信息了',
  paid: '红包已经存入您的奖励金了',
  expired: '这份奖品已经过期了',
}

/** How a result stands; won goods wait for an address, and are sent once they have one. */
export function stateOf({ store, now }: Call, { result, order, period }: LotteryEntry) {
  if (!result) return 'open'
  if (result === 'lost') return 'lost'
  const { prize, drawnAt } = findPeriod(period)!
  if (prize.isPacket) return 'paid'
  if (order) {
    const [line] = pickLines(store, ({ gid }) => gid === order)
    return line?.status === '2' ? 'ordered' : 'sent'
  }
  return drawnAt + claimTime > now ? 'waiting' : 'expired'
}

/** Everybody who has won in a period, users first. */
export function winnersOf({ store }: Call, period: Period) {
  const won = look(entries(store)).filter((one) => one.period === period.id && one.result === 'won')
  const found = won.flatMap(
    ({ username }) => users(store).find((one) => one.username === username) ?? [],
  )
  return [
    ...found.map(({ username, passport }) => ({ username, passport })),
    ...playedWinners(period),
  ]
}

/** A task of the lottery is done: a card comes once for each period that its user has joined. */
export function finishTask(call: Call, user: User, kind: PropCardKind): boolean {
  const joined = entriesIn(call, user).find(({ joinedAt }) => joinedAt > call.now - hour / 2)
  if (!joined || hasFinished(call, user, kind, joined.period)) return false
  givePropCard(call, user, kind, joined.period)
  return true
}

export function hasFinished(call: Call, user: User, kind: PropCardKind, period: string): boolean {
  return propCardsOf(call, user).some((card) => card.kind === kind && card.source === period)
}

/** The wins that a user hasn't told the community of yet … */
export function winsToTell(call: Call, user: User): LotteryEntry[] {
  return entriesIn(call, user).filter(({ result, isTold }) => result === 'won' && !isTold)
}

/** … for which there are coins, once. Gives the name of the prize. */
export function tellWin(call: Call, user: User, period: string): string | undefined {
  const entry = findEntry(call, user, period)
  if (entry?.result !== 'won') return undefined
  if (!entry.isTold) give(call, user, 'coins', 10, '分享中奖感受', period)
  entry.isTold = true
  return findPeriod(period)!.prize.title
}
