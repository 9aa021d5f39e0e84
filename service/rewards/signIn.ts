import { dayText, later } from '../../rules/dates'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { content } from '../core/store'
import { barredUser } from '../ledger/barredOrders'
import { give } from '../ledger/entries'
import { rareUser } from '../ledger/rareOrders'
import { findUser, needUser, type User } from '../ledger/users'
import { couponKinds } from '../mall/couponKinds'
import { giveCoupon } from '../mall/coupons'
import { giveBenefit } from './benefits'

/** How far a user is with signing in. */
interface Streak {
  /** the day of the last time; a sample's was always yesterday */
  last: string
  /** how many days in a row, up to seven */
  days: number
  /** how many boxes there were: they bring different things in turn */
  boxes: number
  /** what a seventh day has brought; it stays until all of it was taken */
  box?: { prize?: Prize; isPaid?: true; transfer?: string }
  /** how many boxes of later weeks wait behind that one */
  waiting?: number
}

interface Prize {
  type: 'money' | 'credit' | 'coupon'
  /** an amount, or the coupon */
  data: unknown
  is_credit_double?: 1
}

const sample = (boxes: number): Streak => ({ last: '', days: 6, boxes })

const streaks = content<Record<string, Streak>>('signIns', () => ({
  luniao: sample(0),
  [barredUser]: sample(1),
  [rareUser]: sample(2),
}))

const boxCoins = 50
const week = 7

/** A box by its turn: each fills what it holds into the account, money aside. */
const boxes: ((call: Call, user: User) => Prize)[] = [
  () => ({ type: 'money', data: '8.88' }),
  (call, user) => {
    give(call, user, 'coins', boxCoins, '签到盲盒')
    const title = `签到盲盒 +${boxCoins}鹭鸟币`
    giveBenefit(call, user, 'credit', { title, picture: 'rewards/coins.png' })
    return { type: 'credit', data: boxCoins }
  },
  (call, user) => {
    const title = '鹭鸟币翻倍卡'
    giveBenefit(call, user, 'credit_double', { title, picture: '' }, 3)
    return { type: 'coupon', is_credit_double: 1, data: { title } }
  },
  (call, user) => {
    giveCoupon(call, user, 'signIn')
    const { title, price, from = 0, days } = couponKinds.signIn
    const indate_time = dayText(later(new Date(call.now), days))
    return { type: 'coupon', data: { title, price, standard: from, indate_time } }
  },
]

function streakOf({ store, now }: Call, { username }: User): Streak {
  const streak = (streaks(store)[username] ??= { last: 'never', days: 0, boxes: 0 })
  const [today, yesterday] = [0, -1].map((days) => dayText(later(new Date(now), days)))
  const isOn = !streak.last || streak.last === yesterday
  if (streak.last !== today && (!isOn || streak.days === week)) streak.days = 0
  return streak
}

const hasSigned = ({ now }: Call, { last }: Streak) => last === dayText(new Date(now))

/** The red packet that its user still has to take. */
function needPacket(call: Call, user: User): NonNullable<Streak['box']> {
  const { box } = streakOf(call, user)
  if (box?.prize?.type !== 'money') throw new Refusal('没有可以领取的红包')
  if (box.isPaid) throw new Refusal('红包已经领取过了')
  return box
}

/** The user has accepted the money in WeChat. */
export function payPacket(transfer: string, { store }: Call): boolean {
  const paid = Object.values(streaks(store)).find(({ box }) => box?.transfer === transfer)
  if (paid) paid.box!.isPaid = true
  return Boolean(paid)
}

export const signIn: Endpoints = {
  /** A guest has no login that could have expired. */
  'user/getsigninfo': forAnyone((call) => {
    if (!call.text('username') && !findUser(call)) throw new Refusal('请先登录')
    const streak = streakOf(call, needUser(call))
    const { days, box } = streak
    return {
      data: {
        thisturn: days,
        hassign: Number(hasSigned(call, streak)),
        status: Number(Boolean(box)),
        boxstatus: Number(Boolean(box?.prize)),
        isdraw: Number(Boolean(box?.isPaid)),
        boxdata: box?.prize ?? '',
      },
    }
  }),

  /** Signs in for today: each day brings a card for the draw, and something more. */
  'user/qiandao'(call) {
    const user = needUser(call)
    const streak = streakOf(call, user)
    if (hasSigned(call, streak)) throw new Refusal('今天已经签过到了，明天再来吧')
    streak.last = dayText(new Date(call.now))
    streak.days++
    give(call, user, 'cards', 1, '每日签到')
    if (streak.days === 3) give(call, user, 'coins', 20, '连续签到3天')
    else if (streak.days < week) give(call, user, 'growth', 1, '每日签到')
    else streak.waiting = (streak.waiting ?? 0) + 1
    if (streak.box?.isPaid) delete streak.box
    if (!streak.box && streak.waiting) {
      streak.box = {}
      streak.waiting--
    }
    return { message: '签到成功' }
  },

  'user/qiandaobox'(call) {
    const user = needUser(call)
    const streak = streakOf(call, user)
    if (!streak.box || streak.box.prize) throw new Refusal('现在没有可以拆的盲盒')
    const prize = boxes[streak.boxes % boxes.length](call, user)
    streak.boxes++
    streak.box = { prize, ...(prize.type !== 'money' && { isPaid: true }) }
    return { is_success: true, data: prize }
  },

  'redpacket/qiandao'(call) {
    const user = needUser(call)
    const packet = needPacket(call, user)
    if (!user.alipayid) throw new Refusal('请先授权支付宝账户')
    packet.isPaid = true
    // what waits in WeChat can't be accepted too
    delete packet.transfer
    return { message: '领取成功' }
  },

  'wxredpacket/new_qiandaoredpacket'(call) {
    const user = needUser(call)
    const packet = needPacket(call, user)
    if (!user.wxopenid) throw new Refusal('请先授权微信账户')
    packet.transfer ??= call.store.chance.hex(16)
    return {
      data: {
        package_info: `transfer=${packet.transfer}&amount=${packet.prize!.data}`,
        mch_id: '1600000001',
        appid: 'wx5f2c7a10d9be3846',
      },
    }
  },
}
