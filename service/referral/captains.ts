import { minuteText } from '../../rules/dates'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { avatarOf, person, type PersonName } from '../core/people'
import { give, take } from '../ledger/entries'
import { ordersOf } from '../ledger/orders'
import { findNamed, needUser, type User } from '../ledger/users'
import {
  bringUser,
  collected,
  findByCode,
  friendsOf,
  originOf,
  referrerOf,
  startReferring,
  userNamed,
} from './friends'
import {
  coinsPerKilogram,
  coinsPerYuan,
  entriesFor,
  isCaptain,
  payForShare,
  reasons,
  sumOf,
  yesterdays,
} from './rewards'

const size = 10

const hasPickup = ({ store }: Call, { username }: User) =>
  ordersOf(store, username).some(({ earned }) => Boolean(earned))

const incomeOf = (call: Call, user: User) =>
  entriesFor(call, user, [reasons.captain, reasons.exchange]).filter(
    ({ asset }) => asset === 'coins',
  )

/** Captains among the sample people, by their codes: a new user can join one team and change to the other. */
const sampleCaptains: Record<string, PersonName> = { '660812': 'laozhou', '660927': 'chengnan' }

interface Captain {
  username: string
  passport: string
}

function captainByCode(call: Call, code: string): Captain | undefined {
  if (Object.hasOwn(sampleCaptains, code)) return person(sampleCaptains[code])
  const found = findByCode(call, code)
  return found && isCaptain(found) ? found : undefined
}

function captainOf({ store }: Call, user: User): Captain | undefined {
  const name = originOf(store, user)?.captain
  const isSample = Object.values(sampleCaptains).includes(name as PersonName)
  return isSample ? person(name as PersonName) : userNamed(store, name)
}

/** Two people can't bring each other. */
function refuseCircle({ store }: Call, user: User, { username }: Captain): void {
  const inviter = userNamed(store, username)
  const { captain, inviter: bringer } = (inviter && originOf(store, inviter)) ?? {}
  if (username === user.username) throw new Refusal('不能填写自己的邀请码')
  if ([captain, bringer].includes(user.username))
    throw new Refusal('TA是您邀请的好友，不能互相邀请')
}

/** A lookup's channel names the captain whom the binding is for. */
const channelStart = 'lnz'

export const captains: Endpoints = {
  /** A guest is told only what a captain earns for a kilogram. */
  'envcash/lnz_income': forAnyone((call) => {
    const prices = {
      lnz_recovery_weight_price: coinsPerKilogram,
      credit_to_cash: coinsPerKilogram / coinsPerYuan,
    }
    const user = findNamed(call)
    if (!user) return { data: prices }
    const income = incomeOf(call, user)
    return {
      data: {
        ...prices,
        lnz_status: isCaptain(user) ? '1' : '0',
        brand_order_counts: ordersOf(call.store, user.username).length,
        open_center_status: Number(
          !isCaptain(user) || Boolean(referrerOf(call.store, user)?.hasSeenCentre),
        ),
        total_income: sumOf(income),
        yesterday_income: sumOf(yesterdays(income, call)),
      },
    }
  }),

  'envcash/lnz_center_status'(call) {
    const user = needUser(call)
    if (isCaptain(user)) startReferring(call, user).hasSeenCentre = true
    return {}
  },

  'envcash/lnz_join'(call) {
    const user = needUser(call)
    if (!hasPickup(call, user)) throw new Refusal('完成一次有效回收后就能成为鹭鸟长')
    user.groupid = '14'
    startReferring(call, user)
    return { message: '您已成为鹭鸟长' }
  },

  'envcash/lnz_income_record'(call) {
    const income = incomeOf(call, needUser(call))
    const list = pageOf(income, call, size).map(({ reason, at, amount }) => ({
      reason,
      addtime: minuteText(at),
      amount,
    }))
    return { data: { total_income: sumOf(income), list } }
  },

  'envcash/communitylist'(call) {
    const friends = friendsOf(call.store, needUser(call).username)
    const lists = pageOf(friends, call, size).map((friend) => ({
      avatar: avatarOf(friend.username),
      passport: friend.passport,
      abnormal_quantity: Number(friend.isAbnormal),
      addtime: minuteText(friend.joinedAt),
      weight: collected(friend.orders, call),
    }))
    return { data: { counts: friends.length, lists } }
  },

  /** Turns all environmental gold into coins. The sums are the ones that the service has given. */
  'envcash/exchange'(call) {
    const user = needUser(call)
    const { gold } = user
    const coins = Math.round(gold * coinsPerYuan)
    if (!(gold > 0)) throw new Refusal('没有可兑换的环保金')
    const isSame =
      Number(call.need('exchangecash')) === gold && Number(call.need('exchangecredit')) === coins
    if (!isSame) throw new Refusal('环保金余额有变化，请返回后重新兑换')
    const about = `exchange${call.now}`
    take(call, user, 'gold', gold, reasons.exchange, about)
    give(call, user, 'coins', coins, reasons.exchange, about)
    return { message: '兑换成功', data: { about } }
  },

  'envcash/communitymaster': (call) => ({ data: { status: Number(isCaptain(needUser(call))) } }),

  /** Whose code it is, and whether the user may join: 1 at once, 2 leaves another team, 4 is there already. */
  'envcash/lnz_scan_tip'(call) {
    const user = needUser(call)
    const code = call.need('userid')
    const captain = captainByCode(call, code)
    if (!captain) throw new Refusal('邀请码不存在')
    const old = captainOf(call, user)
    const others = old && old.username !== captain.username
    return {
      data: {
        truename: captain.passport,
        old_truename: old?.passport ?? '',
        code: others ? 2 : old ? 4 : 1,
        avatar: avatarOf(captain.username),
        channel: channelStart + code,
      },
    }
  },

  'envcash/bind_lnz'(call) {
    const user = needUser(call)
    const captain = captainByCode(call, call.need('channel').slice(channelStart.length))
    if (!captain) throw new Refusal('邀请码不存在')
    if (isCaptain(user)) throw new Refusal('您已经是鹭鸟长啦')
    const hadTeam = Boolean(originOf(call.store, user)?.captain)
    follow(call, user, captain)
    const { username, passport } = captain
    return { data: { code: hadTeam ? 2 : 1, truename: passport, avatar: avatarOf(username) } }
  },

  /** A new user types the code of whoever told them of the app: a captain, a partner or an officer. */
  'envcash/recommend_code'(call) {
    const user = needUser(call)
    const code = call.need('code').trim()
    const captain = captainByCode(call, code)
    const inviter = captain ?? findByCode(call, code)
    if (!inviter) throw new Refusal('邀请码不存在')
    // the same code again asks for an answer that got lost
    const known = originOf(call.store, user)?.inviter
    if (known && known !== inviter.username) throw new Refusal('您已经填写过邀请码')
    if (hasRecycled(call, user)) throw new Refusal('邀请码只能由新用户填写')
    follow(call, user, inviter, Boolean(captain))
    return { message: `填写成功，您是${inviter.passport}邀请的好友` }
  },
}

/** Appliances have no weight that counts. */
const hasRecycled = ({ store }: Call, { username, userweight }: User) =>
  userweight > 0 || ordersOf(store, username).some(({ earned }) => earned)

/** A new user whom nobody has brought so far is brought from now on. Only a captain leads a team. */
function follow(call: Call, user: User, leader: Captain, isTeam = true): void {
  refuseCircle(call, user, leader)
  const { username } = leader
  const isNew = !hasRecycled(call, user) && !originOf(call.store, user)?.inviter
  bringUser(call, user, {
    ...(isTeam && { captain: username }),
    ...(isNew && { inviter: username }),
  })
  const inviter = isNew ? userNamed(call.store, username) : undefined
  if (inviter) payForShare(call, inviter)
}
