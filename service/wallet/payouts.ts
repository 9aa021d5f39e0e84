import { weixinNeeded } from '../../rules/answers'
import { minuteText } from '../../rules/dates'
import { type Call, Refusal } from '../core/endpoint'
import { content, type Store } from '../core/store'
import { type Asset, type Entry, giveBack, take } from '../ledger/entries'
import { type User, users } from '../ledger/users'
import { brings, memberLevel } from '../membership/member'

/** The balances that can be paid out, as the app names them. */
export const wallets = {
  fufei: { asset: 'money', least: 0.1, most: { wx: 200, qln: 400 }, weekly: 0 },
  env: { asset: 'gold', least: 10, most: { wx: 200, qln: 200 }, weekly: 3 },
  credit: { asset: 'coins', least: 0.5, most: { wx: 100, qln: 100 }, weekly: 0 },
} as const satisfies Record<string, Wallet>

interface Wallet {
  asset: Asset
  /** the smallest payout, and the largest to WeChat and to Alipay, in yuan */
  least: number
  most: Record<Channel, number>
  /** how many a week; 0 for any number */
  weekly: number
}

type WalletName = keyof typeof wallets
export type Channel = 'wx' | 'qln'

interface Payout {
  id: string
  username: string
  wallet: WalletName
  app: Channel
  /** in yuan */
  amount: number
  /** what it took of the balance, where that isn't in yuan */
  cost?: number
  at: number
  /** an Alipay payout waits for its review, one to WeChat for its user, who has a day */
  state: 'review' | 'open' | 'paid' | 'refused' | 'declined' | 'lapsed'
  note?: string
}

const day = 86_400_000

type Earlier = [
  wallet: 'fufei' | 'env',
  days: number,
  amount: number,
  state: 'paid' | 'refused',
  note?: string,
]

/** What the sample account was paid: days ago, the amount and how it ended. */
const earlier: Earlier[] = [
  ['fufei', 96, 20, 'paid'],
  ['fufei', 61, 12.5, 'refused', '收款账户姓名不符'],
  ['fufei', 58, 12.5, 'paid'],
  ['fufei', 23, 30, 'paid'],
  ...[152, 138, 124, 110, 95, 81, 67, 53, 39, 26].map((days, place): Earlier => [
    'env',
    days,
    10 + ((place * 7) % 5) * 1.5,
    'paid',
  ]),
  ['env', 12, 10, 'refused', '收款账户未实名'],
]

const all = content<Payout[]>('payouts', (now) =>
  earlier.map(([wallet, days, amount, state, note], place) => ({
    id: `${90000 + place}`,
    username: 'luniao',
    wallet,
    app: 'qln',
    amount,
    at: now - days * day,
    state,
    note,
  })),
)

/** The same in the ledger of the sample account. */
export function payoutEntries(now: number): Record<string, Entry[]> {
  const luniao = earlier.flatMap(([wallet, days, amount, state], place): Entry[] => {
    if (state !== 'paid') return []
    const { asset } = wallets[wallet]
    const at = now - days * day
    return [{ asset, amount: -amount, reason: '提现到支付宝', at, about: `${90000 + place}` }]
  })
  return { luniao }
}

export const payoutsOf = (store: Store, { username }: User, wallet: WalletName) =>
  all(store)
    .filter((one) => one.username === username && one.wallet === wallet)
    .toReversed()

const weekAgo = (call: Pick<Call, 'now'>) => call.now - 7 * day

/** How many payouts are left this week; the empty text where there is no limit. */
export function leftThisWeek(call: Call, user: User, wallet: WalletName): number | '' {
  const { weekly } = wallets[wallet]
  if (!weekly) return ''
  const used = payoutsOf(call.store, user, wallet).filter(
    ({ at, state }) => at > weekAgo(call) && state !== 'lapsed',
  )
  return Math.max(0, weekly - used.length)
}

const isPending = ({ state }: Payout) => state === 'review'

export const inReview = (call: Call, user: User, wallet: WalletName) =>
  payoutsOf(call.store, user, wallet).some(isPending)

/** What a payout takes comes back, once. */
function undo(call: Call, payout: Payout, state: 'declined' | 'lapsed'): void {
  payout.state = state
  const user = users(call.store).find(({ username }) => username === payout.username)
  const { asset } = wallets[payout.wallet]
  if (user)
    giveBack(call, user, asset, payout.cost ?? payout.amount, '提现未成功，已退回', payout.id)
}

/** Another payout takes the place of one that its user hasn't accepted in WeChat. */
export function replaceOpen(call: Call, user: User, name: WalletName): void {
  for (const payout of payoutsOf(call.store, user, name)) {
    if (payout.state === 'open') undo(call, payout, 'lapsed')
  }
}

/**
 * Takes the amount at once. Alipay pays after a review, which high member levels are spared; WeChat
 * pays when its user accepts.
 */
export function payOut(
  call: Call,
  user: User,
  name: WalletName,
  app: Channel,
  amount: number,
  cost = amount,
): Payout {
  const { asset, least, most } = wallets[name]
  if (!(app === 'wx' ? user.wxopenid : user.alipayid)) {
    throw new Refusal(app === 'wx' ? weixinNeeded : '请先绑定支付宝收款账号')
  }
  if (!(amount >= least) || Number(amount.toFixed(2)) !== amount) {
    throw new Refusal(`提现金额不能低于${least}元`)
  }
  if (amount > most[app]) throw new Refusal(`单次最多提现${most[app]}元`)
  if (inReview(call, user, name)) throw new Refusal('上一笔提现还在审核中，请稍候')
  if (leftThisWeek(call, user, name) === 0) throw new Refusal('本周的提现次数已经用完')
  const isTrusted = brings(memberLevel(call, user), 'cashreview')
  const id = call.store.chance.hex(8)
  take(call, user, asset, cost, app === 'wx' ? '提现到微信' : '提现到支付宝', id)
  const payout: Payout = {
    id,
    username: user.username,
    wallet: name,
    app,
    amount,
    ...(cost !== amount && { cost }),
    at: call.now,
    state: app === 'wx' ? 'open' : isTrusted ? 'paid' : 'review',
  }
  all(call.store).push(payout)
  return payout
}

const findPayout = (store: Store, id: string) => all(store).find((one) => one.id === id)

/** The user has refused WeChat's transfer. */
export function decline(call: Call, user: User, id: string): Payout {
  const payout = findPayout(call.store, id)
  if (payout?.username !== user.username || payout.state !== 'open') {
    throw new Refusal('这笔提现已经处理')
  }
  undo(call, payout, 'declined')
  return payout
}

/** WeChat moves the money, unless that has come back meanwhile. */
export function acceptTransfer(id: string, { store }: Call): boolean {
  const payout = findPayout(store, id)
  if (!payout) return false
  if (payout.state !== 'open' && payout.state !== 'paid') throw new Refusal('the transfer is over')
  payout.state = 'paid'
  return true
}

/** Reviews take as long as an order's step; what nobody accepts within a day comes back. */
export function settlePayouts(call: Call): void {
  const step = Number(call.settings.orderStepSeconds) * 1000
  for (const payout of all(call.store)) {
    const age = call.now - payout.at
    if (isPending(payout) && age >= step) payout.state = 'paid'
    if (payout.state === 'open' && age >= day) undo(call, payout, 'lapsed')
  }
}

const states = {
  review: ['0', '审核中'],
  open: ['0', '待收款'],
  paid: ['3', '提现成功'],
  refused: ['2', '提现失败'],
  declined: ['2', '已拒绝收款'],
  lapsed: ['2', '未收款，已退回'],
} as const

export function describePayout({ amount, state, note = '', at }: Payout) {
  const [status, statustext] = states[state]
  return { amount, status, statustext, note, addtime: minuteText(at) }
}
