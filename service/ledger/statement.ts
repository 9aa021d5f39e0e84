/*
 * Lists a user's ledger entries of one asset for one month, filtered by direction, newest first
 * and in pages of 20.
 */
import { minuteText } from '../../rules/dates'
import type { Call, Endpoints } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { type Asset, entriesOf } from './entries'
import { needUser, type User } from './users'

/** A page of what a user got (`type` 1), spent (2) or both in the month that is asked for. */
export function monthStatement(call: Call, user: User, asset: Asset) {
  const { text } = call
  // Month 7 of 2026 becomes "2026-07", the start of the texts compared below; without the padding
  // it would match nothing.
  const month = `${text('year')}-${text('month').padStart(2, '0')}`
  // An amount of zero shows only when both directions are asked for.
  const isWanted = ({ amount }: { amount: number }) =>
    text('type') === '1' ? amount > 0 : text('type') !== '2' || amount < 0
  const found = entriesOf(call, user)
    .filter((entry) => entry.asset === asset && minuteText(entry.at).startsWith(month))
    .filter(isWanted)
    .toReversed()
  // Pages are cut after the filters, so each is filled with wanted entries only.
  return pageOf(found, call, 20).map(({ reason, at, amount }) => ({
    reason,
    addtime: minuteText(at),
    amount,
  }))
}

export const statement: Endpoints = {
  'user/creditrecord': (call) => ({ data: monthStatement(call, needUser(call), 'coins') }),
}
