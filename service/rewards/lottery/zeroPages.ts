/*
 * Answers the pages on which a user gets a lottery prize for nothing with the help of friends. The
 * handlers look up the period and the user's claim in it, and leave the rules on starting,
 * progress and stock to `zeroClaims`. Progress is worked out from the clock at each request, but a
 * claim counts as done only when it has its order, which `settleClaims` has to give it first.
 */
import { writeAddress } from '../../../rules/address'
import { minuteText } from '../../../rules/dates'
import { type Call, type Endpoints, forAnyone, Refusal } from '../../core/endpoint'
import { pageOf } from '../../core/paging'
import { avatarOf } from '../../core/people'
import { roundSum } from '../../ledger/earnings'
import { needUser, type User } from '../../ledger/users'
import { describeOdds, recordPrize } from './describe'
import { findPeriod, type Period } from './periods'
import {
  claimsOf,
  endText,
  friendsNeeded,
  hasEnded,
  helpersOf,
  offerEnd,
  piecesLeft,
  playedClaimers,
  progressOf,
  startClaim,
  type ZeroClaim,
} from './zeroClaims'

/**
 * The codes for the state of a claim; `zerostatus` adds 3 for a user who has none in the period.
 */
const states = { running: 0, done: 1, failed: 2 }

/**
 * Refuses red packets and ids that are not a period's, which have seven digits.
 */
function needOffer(call: Call): Period {
  const period = findPeriod(call.need('actid'))
  if (!period || period.prize.isPacket) throw new Refusal('这一期没有0元购')
  return period
}

/** The user's last try in a period. */
const claimOf = (call: Call, user: User, { id }: Period) =>
  claimsOf(call, user).find((claim) => claim.period === id)

export const zeroPages: Endpoints = {
  'promotionhighworth/zerostatus'(call) {
    const user = needUser(call)
    const period = findPeriod(call.need('actid'))
    // An unknown period or a packet is not refused here, unlike on the other pages: the answer is
    // then simply that nothing is in stock.
    const claim = period && claimOf(call, user, period)
    return {
      data: {
        zero_status: claim ? states[progressOf(call, claim).state] : 3,
        zero_limit: Number(Boolean(claim?.order)),
        zero_stock: Number(Boolean(period && piecesLeft(call, period) > 0)),
        act_status: Number(!period || hasEnded(call, period)),
      },
    }
  },

  'promotionhighworth/zerojoin'(call) {
    const user = needUser(call)
    const { text } = call
    const [province, city, district, address] = ['province', 'city', 'district', 'address'].map(
      text,
    )
    // A missing street stays empty instead of being joined with the city, since `startClaim` tells
    // by the empty text that no address was chosen.
    startClaim(call, user, needOffer(call), {
      truename: text('truename'),
      mobile: text('mobile'),
      address: address && writeAddress({ province, city, district, address }),
    })
    return { message: '发起成功，快去邀请好友吧' }
  },

  'promotionhighworth/zeroshow'(call) {
    const user = needUser(call)
    const period = needOffer(call)
    const claim = claimOf(call, user, period)
    const invite = claim ? helpersOf(call, claim) : []
    // Without a claim nobody has helped: the bargain is 0, the balance the full price, and five
    // friends are still needed. For a prize of 100 yuan, three friends make it 38 + 26 + 18 = 82,
    // with a balance of 18.
    const bargain = roundSum(invite.reduce((sum, { price }) => sum + price, 0))
    // Seconds left of the day that friends have, rounded up: 86220 after three minutes. It turns
    // negative once the day is over, so the answer raises it to 0.
    const end = claim ? Math.ceil((progressOf(call, claim).until - call.now) / 1000) : 0
    return {
      data: {
        act: {
          ...recordPrize(period, call),
          zero_stock: piecesLeft(call, period),
          bargain,
          balance: roundSum(period.prize.yuan - bargain),
          zero_invite: friendsNeeded - invite.length,
          zero_block: Number(Boolean(claim?.isBlocked)),
          end: Math.max(0, end),
          act_start: minuteText(period.startsAt),
          act_end: minuteText(offerEnd(period)),
          mall_content: describeOdds(period, call).content,
        },
        invite,
      },
    }
  },

  'promotionhighworth/zerofinish': forAnyone((call) => ({
    data: playedClaimers(call, needOffer(call)).map(({ username, passport }) => ({
      avatar: avatarOf(username),
      passport,
    })),
  })),

  /** The running claim, or an empty list, and those that have ended. */
  'promotionhighworth/zerorecord'(call) {
    const own = claimsOf(call, needUser(call))
    const describe = (claim: ZeroClaim) => ({
      ...recordPrize(findPeriod(claim.period)!, call),
      zero_invite: friendsNeeded,
      helpnum: progressOf(call, claim).helped,
      zero_block: Number(Boolean(claim.isBlocked)),
    })
    const isRunning = (claim: ZeroClaim) => progressOf(call, claim).state === 'running'
    // `startClaim` refuses a new period while a claim is running, so there is no second one to
    // look for.
    const running = own.find(isRunning)
    // Holds the done and the failed ones alike; `endText` tells them apart.
    const ended = own.filter((claim) => !isRunning(claim))
    return {
      data: {
        proceed: running ? describe(running) : [],
        finish: pageOf(ended, call, 10).map((claim) => ({
          ...describe(claim),
          statustxt: endText(call, claim),
        })),
      },
    }
  },
}
