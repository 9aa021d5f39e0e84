import { dayText } from '../../rules/dates'
import type { Call } from '../core/endpoint'
import { look, type Store } from '../core/store'
import { roundSum, weighed } from '../ledger/earnings'
import { type Asset, type Entry, entriesOf, give } from '../ledger/entries'
import type { Order } from '../ledger/orders'
import type { User } from '../ledger/users'
import { originOf, pickupOf, playedFriends, userNamed } from './friends'
import { sampleWeighedAfter } from './sampleFriends'

/** What friends bring, in the words of a statement. */
export const reasons = {
  captain: '好友回收奖励',
  exchange: '环保金兑换鹭鸟币',
  friend: '一级成员回收佣金',
  further: '二级成员回收佣金',
  share: '一键分享奖励',
}

/** Coins for a kilogram that a captain's friends hand in, and how many coins are a yuan. */
export const coinsPerKilogram = 5
export const coinsPerYuan = 100

/** Yuan for each of the first fifty people whom a partner's share has brought. */
const sharePrice = 0.1
const sharesPaid = 50

export const isCaptain = ({ groupid }: User) => groupid === '14'
export const isPartner = ({ partner }: User) => partner === 'active'

/** The reward of a pickup in yuan, whatever its user chose: half of it goes to the partner. */
function worthOf(order: Order): number {
  const isAppliance = order.type === 'appliances'
  return isAppliance ? (order.earned?.yuan ?? 0) : weighed(order) * order.prices.price
}

const captainCoins = (order: Order) =>
  order.type === 'appliances' ? 0 : Math.round(weighed(order) * coinsPerKilogram)
const commission = (order: Order, part: number) => roundSum(worthOf(order) * part)
const half = 0.5
const tenth = 0.1

/** A friend's pickup has been weighed: it pays the captain, the partner, and whoever brought that one. */
export function payForPickup(
  call: Call,
  order: Order,
  { captain, inviter }: { captain?: User; inviter?: User },
): void {
  if (captain && isCaptain(captain)) {
    give(call, captain, 'coins', captainCoins(order), reasons.captain, order.id)
  }
  if (!inviter || !isPartner(inviter)) return
  give(call, inviter, 'gold', commission(order, half), reasons.friend, order.id)
  const above = userNamed(call.store, originOf(call.store, inviter)?.inviter)
  if (above && isPartner(above)) {
    give(call, above, 'gold', commission(order, tenth), reasons.further, order.id)
  }
}

/** Somebody has come through a partner's share. */
export function payForShare(call: Call, inviter: User): void {
  if (!isPartner(inviter)) return
  const paid = entriesFor(call, inviter, [reasons.share]).length
  if (paid < sharesPaid) give(call, inviter, 'gold', sharePrice, reasons.share)
}

/** What friends have brought a user, the latest first. */
export const entriesFor = (call: Call, user: User, wanted: string[]) =>
  entriesOf(call, user)
    .filter(({ reason }) => wanted.includes(reason))
    .toReversed()

export const sumOf = (entries: Entry[]) =>
  roundSum(entries.reduce((sum, { amount }) => sum + amount, 0))

export function yesterdays(entries: Entry[], { now }: Call): Entry[] {
  const yesterday = dayText(new Date(now - 86_400_000))
  return entries.filter(({ at }) => dayText(new Date(at)) === yesterday)
}

/** What the sample friends had brought when the service first started. */
export function friendEntries(_: number, store: Store): Record<string, Entry[]> {
  const friends = look(playedFriends(store)).filter(({ username }) => username === 'luniao')
  const luniao = friends.flatMap((friend): Entry[] => {
    const { joinedAt, through, isPaid } = friend
    const order = pickupOf(friend)
    const paid = (asset: Asset, amount: number, reason: string): Entry => ({
      asset,
      amount,
      reason,
      at: joinedAt + sampleWeighedAfter,
      about: order.id,
    })
    if (through) return isPaid ? [paid('gold', commission(order, tenth), reasons.further)] : []
    const share = {
      asset: 'gold',
      amount: sharePrice,
      reason: reasons.share,
      at: joinedAt,
    } as const
    if (!isPaid) return [share]
    return [
      share,
      paid('coins', captainCoins(order), reasons.captain),
      paid('gold', commission(order, half), reasons.friend),
    ]
  })
  return { luniao }
}
