import { rewardSettings } from '../../rules/rewardSettings'
import type { Call } from '../core/endpoint'
import { weighed } from '../ledger/earnings'
import { give } from '../ledger/entries'
import { needOrder, ordersOf } from '../ledger/orders'
import type { User } from '../ledger/users'

const waiting = (call: Call, { username }: User) =>
  ordersOf(call.store, username).filter(({ more }) => Number(more?.need_get_heart) === 1)

/** Whether pickups have brought hearts that the user has yet to collect. */
export function hasWaitingHearts(call: Call, user: User): boolean {
  return waiting(call, user).length > 0
}

/** Whoever looks at what they gave collects these hearts, once. */
export function collectHearts(call: Call, user: User): void {
  for (const { id } of waiting(call, user)) {
    const order = needOrder(call, id)
    order.more = { ...order.more, need_get_heart: 0 }
    const hearts = Math.round(weighed(order) * rewardSettings.clothes_base_heart)
    give(call, user, 'hearts', hearts, '旧衣回收奖励', id)
  }
}
