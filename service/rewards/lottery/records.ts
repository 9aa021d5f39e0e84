/*
 * Tells users how lottery periods went, both as pages of records and as the result that pops up. A
 * period is looked up by its id, joined with the user's entry in it, if there is one, and
 * described together with its winners. The state of the entry is turned into the codes of `marks`,
 * which both outputs share.
 */
import { timeText } from '../../../rules/dates'
import type { Call, Endpoints } from '../../core/endpoint'
import { pageOf } from '../../core/paging'
import { needUser } from '../../ledger/users'
import { describePeriod, recordPrize } from './describe'
import { entriesIn, findEntry, type LotteryEntry, stateOf, winnersOf } from './entries'
import { findPeriod, periodAt } from './periods'

/** How the records tell how a result stands. */
const marks: Record<ReturnType<typeof stateOf>, { status: string; orderstatus: string }> = {
  open: { status: '', orderstatus: '' },
  lost: { status: '1', orderstatus: '' },
  waiting: { status: '2', orderstatus: '0' },
  paid: { status: '2', orderstatus: '1' },
  ordered: { status: '3', orderstatus: '2' },
  sent: { status: '3', orderstatus: '3' },
  expired: { status: '4', orderstatus: '' },
}

/** The last draws are public: they stand in everybody's records. */
const publicDraws = 8

export const lotteryRecords: Endpoints = {
  /** `status` 0: the period that the user takes part in now; 1: the periods that were drawn. */
  'promotionhighworth/record'(call) {
    const user = needUser(call)
    const own = entriesIn(call, user)
    if (call.text('status') === '0') {
      // An entry without a result belongs to a period that is not drawn yet.
      const running = own.filter(({ result }) => !result)
      return {
        data: {
          actdata: running.map(({ period }) => ({
            ...describePeriod(findPeriod(period)!, call, user),
            ...recordPrize(findPeriod(period)!, call),
          })),
        },
      }
    }
    // Place 0 is the running period, which the filter below drops until its draw. So seven public
    // draws are left during the first four minutes and eight in the last one.
    const last = Array.from({ length: publicDraws }, (_, place) => periodAt(call.now, -place))
    const drawn = [
      ...last.filter(({ drawnAt }) => drawnAt <= call.now).map(({ id }) => id),
      ...own.filter(({ result }) => result).map(({ period }) => period),
    ]
    // A period that the user joined may be among the public ones too, and the set keeps it from
    // showing twice. The ids are sorted as numbers, newest first, before the page is cut.
    const periods = [...new Set(drawn)].toSorted((one, other) => Number(other) - Number(one))
    return {
      data: {
        actdata: pageOf(periods, call, 10).map((id) => {
          const period = findPeriod(id)!
          // There is no entry for a public draw that the user did not join: `joinstatus` is then
          // 0, and the status fields are left out.
          const entry = findEntry(call, user, id)
          return {
            ...recordPrize(period, call),
            open: timeText(period.drawnAt),
            userdata: winnersOf(call, period),
            joinstatus: Number(Boolean(entry)),
            ...(entry && marks[stateOf(call, entry)]),
          }
        }),
      },
    }
  },
}

/** A result as it pops up. */
export function describeResult(call: Call, entry: LotteryEntry) {
  const period = findPeriod(entry.period)!
  // Only `status` is taken, so goods still to be ordered and a packet already paid both give '2'.
  const { status } = marks[stateOf(call, entry)]
  return {
    ...recordPrize(period, call),
    is_pop: '1',
    status,
    open: timeText(period.drawnAt),
    address_id: entry.addressId ?? 0,
    truename: '',
    mobile: '',
    address: '',
    ...entry.contact,
    ...(entry.result === 'lost' && { comfort_reward: 1, comfort_reward_value: 1 }),
    userdata: winnersOf(call, period),
  }
}
