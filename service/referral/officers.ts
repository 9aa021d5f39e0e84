/*
 * Runs the red packet programme: joining, progress and the one claim. Its state is one `Officer`
 * record per username, created on joining and given a `packet` on claiming. Progress and claim
 * both go through `describeProgress`, so a claim is judged by the same tier states that the
 * progress page shows.
 */
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { avatarOf } from '../core/people'
import { content } from '../core/store'
import { roundSum } from '../ledger/earnings'
import { ordersOf } from '../ledger/orders'
import { findNamed, needUser, type User } from '../ledger/users'
import { collected, friendsOf, startReferring } from './friends'
import { shareTexts, shareThumbs } from './materials'

/** What a red packet takes: new users and kilograms. An officer gets one of them. */
const tiers = [
  { inviter: 3, weight: 20, money: 5 },
  { inviter: 8, weight: 60, money: 20 },
  { inviter: 12, weight: 120, money: 50 },
]

interface Officer {
  since: number
  /** the sample's time begins again when it has run out */
  isSample?: true
  /**
   * Set by a successful claim. Its presence refuses another one and fixes the tier states from
   * then on.
   */
  packet?: { id: string; money: number; app: string; at: number }
}

const officers = content<Record<string, Officer>>('officers', (now) => ({
  luniao: { since: now, isSample: true },
}))

const day = 86_400_000
const period = 7 * day

/**
 * An ordinary officer's time runs down to 0 and stays there, as `Math.max` cuts off what is
 * negative. The sample's wraps round: 8 days after `since`, `gone % period` is 1 day, which leaves
 * 6 days or 518,400 seconds.
 */
function secondsLeft({ since, isSample }: Officer, now: number): number {
  const gone = now - since
  const left = period - (isSample ? gone % period : gone)
  return Math.max(0, Math.round(left / 1000))
}

/** Who has come, and what they and the officer have handed in since. */
function progressOf(call: Call, user: User, { since }: Officer) {
  // Friends marked abnormal are dropped first, so they count neither as people nor with their
  // kilograms.
  const friends = friendsOf(call.store, user.username).filter((one) => !one.isAbnormal)
  const own = ordersOf(call.store, user.username).filter(({ bookedAt }) => bookedAt >= since)
  const orders = [...friends.flatMap((friend) => friend.orders), ...own]
  return { friends, weight: collected(orders, call) }
}

/** By tier: 1 not reached, 2 passed by a higher one, 3 to be claimed, 4 claimed. */
function tierStates({
  count,
  weight,
  claimed,
  isOver,
}: {
  count: number
  weight: number
  claimed?: number
  isOver: boolean
}): number[] {
  // Both conditions must hold: 8 friends with 59 kg reach only the first tier. The search from the
  // end relies on `tiers` rising. With none reached it gives -1, and each place lies above that.
  const reached = tiers.findLastIndex((tier) => count >= tier.inviter && weight >= tier.weight)
  return tiers.map(({ money }, place) => {
    // After a claim neither progress nor time matters. Amounts identify the tiers, so they must
    // differ: a claimed 20 gives 2, 4, 1 for 5, 20, 50.
    if (claimed !== undefined) return money === claimed ? 4 : money < claimed ? 2 : 1
    if (isOver || place > reached) return 1
    return place === reached ? 3 : 2
  })
}

function describeProgress(call: Call, user: User, officer: Officer) {
  const { friends, weight } = progressOf(call, user, officer)
  // At 0 the `!endtime` below closes the tiers of an officer who has not claimed.
  const endtime = secondsLeft(officer, call.now)
  const claimed = officer.packet?.money
  return {
    amount: claimed ?? 0,
    users: friends.map(({ username, passport }) => ({ avatar: avatarOf(username), passport })),
    count: friends.length,
    weight,
    redpacket: tiers,
    redpacket_status: tierStates({ count: friends.length, weight, claimed, isOver: !endtime }),
    endtime,
  }
}

function needOfficer(call: Call): { user: User; officer: Officer } {
  const user = needUser(call)
  const officer = officers(call.store)[user.username]
  if (!officer) throw new Refusal('您还不是推荐官')
  return { user, officer }
}

export const officerPages: Endpoints = {
  /** With `is_tjg` it tells about the programme; without, whoever asks becomes an officer. */
  'envcash/recommend_info': forAnyone((call) => {
    // The highest single packet, not the sum of the tiers, since an officer gets only one.
    const total_money = tiers.at(-1)!.money
    if (call.text('is_tjg')) {
      const user = findNamed(call)
      const isOfficer = Boolean(user && officers(call.store)[user.username])
      return { data: { tjg: isOfficer ? 1 : '', total_money, redpacket: tiers } }
    }
    const user = needUser(call)
    if (!user.mobile) throw new Refusal('请先绑定手机号')
    const { code } = startReferring(call, user)
    // `??=` keeps an existing record, so asking again neither restarts the time nor forgets a
    // claimed packet.
    officers(call.store)[user.username] ??= { since: call.now }
    return { data: { total_money, code, thumb: shareThumbs(call), text: shareTexts } }
  }),

  'envcash/recommend_progress'(call) {
    const { user, officer } = needOfficer(call)
    return { data: describeProgress(call, user, officer) }
  },

  'envcash/recommend_auth'(call) {
    const { wxopenid, alipayid } = needUser(call)
    return { data: { wx_auth: wxopenid ? 1 : '', ali_auth: alipayid ? 1 : '' } }
  },

  /** The red packet goes straight to the account outside: it passes no balance of the app. */
  'envcash/recommend_cash'(call) {
    const { user, officer } = needOfficer(call)
    const app = call.text('app') === 'wx' ? 'wx' : 'qln'
    const money = Number(call.need('money'))
    if (officer.packet) throw new Refusal('每人只能领取一次红包哦~')
    if (!(app === 'wx' ? user.wxopenid : user.alipayid)) throw new Refusal('请先授权收款账户')
    const { redpacket_status: states } = describeProgress(call, user, officer)
    // At most one tier has state 3, the highest reached, so 5 is refused once 20 can be claimed.
    // With no such tier `indexOf` gives -1, the lookup is undefined and no amount matches.
    if (tiers[states.indexOf(3)]?.money !== money) throw new Refusal('还没有达到这个红包的领取条件')
    const id = call.store.chance.hex(8)
    // Written only after all refusals, so a failed claim leaves the officer free to try again.
    officer.packet = { id, money: roundSum(money), app, at: call.now }
    return { message: `${money}元红包已发放到您的${app === 'wx' ? '微信' : '支付宝'}` }
  },
}
