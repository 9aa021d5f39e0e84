/*
 * Answers requests about the prize lottery, from joining a period to claiming what was won.
 * Periods are found by time or by id, while the entries record who takes part. Joining adds an
 * entry, settleLottery gives it a result once the draw is due, the result pops up once, and won
 * goods become an order through sendPrize. A result therefore appears only after settling, not
 * merely because the draw time has passed.
 */
import { writeAddress } from '../../../rules/address'
import { addressesOf } from '../../booking/addresses'
import { type Call, type Endpoints, forAnyone, Refusal } from '../../core/endpoint'
import { findUser, needUser } from '../../ledger/users'
import { memberLevel } from '../../membership/member'
import { usablePropCards } from '../propCards'
import { lotteryCards } from './cards'
import {
  describeExpiring,
  describeNext,
  describeOdds,
  describePeriod,
  describePrize,
  joinedCount,
} from './describe'
import {
  addEntry,
  drawLottery,
  entriesIn,
  findEntry,
  sendPrize,
  stateOf,
  winnersOf,
  winsToTell,
} from './entries'
import { findPeriod, type Period, periodAt } from './periods'
import { describeResult, lotteryRecords } from './records'
import { isReminded, remind, sendReminders } from './reminders'
import { canClaim, settleClaims } from './zeroClaims'
import { zeroPages } from './zeroPages'

/**
 * The endpoints written out here come after the spreads, so they would win over one of the same
 * name.
 */
export const lottery: Endpoints = {
  ...lotteryCards,
  ...lotteryRecords,
  ...zeroPages,

  /** The period that runs, with the next ones; the home tab shows less of it. */
  'promotionhighworth/actlist': forAnyone((call) => {
    // Any other version, or none, gets the flat answer about the running period alone.
    if (call.text('version') !== '2') return { data: runningPeriod(call) }
    const user = findUser(call)
    const period = periodAt(call.now)
    return {
      data: {
        first: [{ ...describePeriod(period, call, user), ...describeOdds(period, call, user) }],
        others: [1, 2].map((after) => {
          // The second argument counts periods from the running one: 1 and 2 lie ahead, and -1
          // below is the one before, whose winners are shown.
          const next = periodAt(call.now, after)
          return describeNext(next, call, isReminded(call, user, next))
        }),
        prize_user: winnersOf(call, periodAt(call.now, -1)).map(({ passport }) => ({
          passport,
          name: periodAt(call.now, -1).prize.title,
        })),
        highworth_zero: {
          can_zero: Number(Boolean(user && canClaim(call, user))),
          vip: user ? memberLevel(call, user) : 1,
          msg: '',
        },
        odds_card_num: user ? usablePropCards(call, user).length : 0,
        advent_odds_card: describeExpiring(call, user),
      },
    }
  }),

  'promotionhighworth/show': forAnyone((call) => {
    const user = findUser(call)
    const period = needPeriod(call)
    return { data: { ...describePeriod(period, call, user), ...describeOdds(period, call, user) } }
  }),

  /** Whoever has joined already stays in. */
  'promotionhighworth/join'(call) {
    const user = needUser(call)
    const { id: period, startsAt, drawnAt } = needPeriod(call)
    // This comes before the checks of time, so that a repeated request succeeds even after the
    // draw and never adds a second entry.
    if (findEntry(call, user, period)) return { message: '参与成功' }
    if (startsAt > call.now) throw new Refusal('这一期还没有开始')
    // The very moment of the draw is already too late, just as drawLottery counts an entry as due
    // from that moment on.
    if (drawnAt <= call.now) throw new Refusal('这一期已经开奖了，去看看下一期吧')
    const addressId = call.text('address_id')
    const address = addressesOf(call.store, user.username).find(
      ({ itemid }) => itemid === addressId,
    )
    // An address is optional, but an id that isn't among the user's own addresses is refused
    // rather than dropped.
    if (addressId && !address) throw new Refusal('没有找到这个地址，请重新选择')
    // The contact is written into the entry now, so the draw can send won goods at once. Without
    // it, won goods wait until promotionhighworth/order brings an address.
    addEntry(call, {
      username: user.username,
      period,
      joinedAt: call.now,
      ...(address && {
        addressId,
        contact: {
          truename: address.truename,
          mobile: address.mobile,
          address: writeAddress(address),
        },
      }),
    })
    return { message: '参与成功' }
  },

  'promotionhighworth/subscribe'(call) {
    remind(call, needUser(call), needPeriod(call), call.need('type'))
    return { message: '预约成功，到时会提醒您' }
  },

  /** A result that its user hasn't seen yet pops up once, the oldest first. */
  'promotionhighworth/pop'(call) {
    const user = needUser(call)
    // Entries run from newest to oldest, so findLast gives the oldest. Those not drawn yet and
    // goods whose claim time has run out are passed over.
    const unseen = entriesIn(call, user).findLast(
      (one) => !one.isShown && !['open', 'expired'].includes(stateOf(call, one)),
    )
    if (!unseen) return { data: { is_pop: '0' } }
    const entry = findEntry(call, user, unseen.period)!
    // With this mark the next request moves on: of two unseen results, the older pops up now and
    // the newer next time.
    entry.isShown = true
    return { data: describeResult(call, entry) }
  },

  /** Where won goods go. */
  'promotionhighworth/order'(call) {
    const user = needUser(call)
    const entry = findEntry(call, user, call.need('actid'))
    if (!entry) throw new Refusal('没有找到这份奖品')
    const { text } = call
    const contact = {
      truename: text('buyer_name'),
      mobile: text('mobile'),
      address: text('address'),
    }
    // Refuses unless the prize still waits for an address, so a second submission can't create
    // another order.
    sendPrize(call, user, entry, contact)
    return { message: '提交成功' }
  },

  /** What a user has won and can still tell of. */
  'promotionhighworth/prizelist'(call) {
    const wins = winsToTell(call, needUser(call))
    return {
      data: wins.map(({ period }) => {
        // The id of the period goes out as actid, the name under which promotionhighworth/order
        // expects it back.
        const { itemid: actid, mall_title, mall_thumb } = describePrize(findPeriod(period)!, call)
        return { actid, mall_title, mall_thumb }
      }),
    }
  },
}

function needPeriod(call: Call): Period {
  const period = findPeriod(call.need('actid'))
  if (!period) throw new Refusal('没有找到这一期抽奖')
  return period
}

/** The running period as the home tab knows it. */
export function runningPeriod(call: Call) {
  const period = periodAt(call.now)
  const { itemid, open, countdown, endcountdown, mall_thumb, name } = describePeriod(period, call)
  return {
    itemid,
    open,
    countdown,
    endcountdown,
    is_close: 0,
    headimg: mall_thumb,
    name,
    act_user_counts: joinedCount(period, call),
  }
}

/**
 * The draw goes first, so the two steps after it find due entries with their results already set.
 */
export function settleLottery(call: Call): void {
  drawLottery(call)
  settleClaims(call)
  sendReminders(call)
}

export { countLotteryVisit } from './cards'
