import { cardRefused } from '../../rules/answers'
import { dayText, minuteText } from '../../rules/dates'
import { doubleCards } from '../booking/offers'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { limitAttempts } from '../core/attempts'
import { content } from '../core/store'
import { needUser, type User } from '../ledger/users'
import {
  couponsOf,
  describeCoupon,
  giveCoupon,
  hasGotCoupon,
  type HeldCoupon,
  offersFor,
} from '../mall/coupons'
import { memberLevels } from '../membership/table'
import { adoptions, lastDayOf } from '../pets/adoptions'
import { type Benefit, benefitsOf } from './benefits'
import { packetRows, renewalRows } from './pickupBenefits'

/** What waits, what was claimed or used, and what has run out. */
type States<Row> = [waiting: Row[], used: Row[], over: Row[]]

function describeStates<Row>(states: States<Row>) {
  const [count1, count2, count3] = states.map(({ length }) => length)
  const [list1, list2, list3] = states
  return { counts: count1 + count2 + count3, count1, count2, count3, list1, list2, list3 }
}

/** The rows of each state, by the code that they carry. */
function sortOut<Row>(rows: Row[], stateOf: (row: Row) => string): States<Row> {
  const [waiting, used, over] = ['1', '2', '3'].map((state) =>
    rows.filter((row) => stateOf(row) === state),
  )
  return [waiting, used, over]
}

function coupons(call: Call, user: User) {
  const describe = (one: HeldCoupon) => describeCoupon(one, call.now)
  return sortOut(
    couponsOf(call.store, user.username).map(describe),
    ({ coupon_status: status }) => status,
  )
}

const until = (moment: number) => dayText(new Date(moment))

const stateOf = ({ order, until: end }: Benefit, now: number) =>
  order ? '2' : end > now ? '1' : '3'

/** Goods: won, brought by a pet, a pickup or a member level. */
function goods(call: Call, user: User) {
  const { now, store, settings } = call
  const won = benefitsOf(store, user)
    .filter((one) => one.goods)
    .map((one) => ({
      promotion_type: one.type,
      status: stateOf(one, now),
      thumb: `${settings.pictureBase}/${one.picture}`,
      title: one.title,
      addtime: minuteText(one.at),
      indate_time: until(one.until),
      itemid: one.id,
      mall_order_id: one.order ?? one.id,
    }))
  const ofLevels = Object.entries(user.gifts ?? {}).map(([vip, order]) => {
    const { title, picture } = memberLevels[Number(vip) - 1].gift!.goods
    return {
      promotion_type: 'vip_interest',
      status: '2',
      thumb: `${settings.pictureBase}/${picture}`,
      title,
      indate_time: `V${vip}会员专属礼品`,
      mall_order_id: order,
    }
  })
  const rows: { status: string }[] = [...won, ...renewalRows(call, user), ...ofLevels]
  return sortOut(rows, ({ status }) => status)
}

/** Coins that were given, cards that double coins, and animals that can be adopted. */
function others(call: Call, user: User) {
  const { now, store, settings } = call
  const cards = doubleCards(call, user).map((card) => ({
    type: 'credit_double',
    title: '鹭鸟币翻倍卡',
    indate_time: `有效期至${until(card.until)}`,
    status: card.isUsed ? 2 : card.until > now ? 1 : 3,
  }))
  const animals = adoptions(call, user)
    .filter(({ adopt_status: status }) => status > 0)
    .map((one) => ({
      type: 'adopt',
      thumb: `${settings.pictureBase}/pets/adoption${one.itemid}.png`,
      title: `${one.name}的领养资格`,
      indate_time: lastDayOf(one),
      status: one.adopt_status,
      itemid: one.itemid,
    }))
  const coins = benefitsOf(store, user)
    .filter(({ type }) => type === 'credit')
    .map(({ title, picture, at }) => ({
      type: 'credit',
      thumb: `${settings.pictureBase}/${picture}`,
      title,
      addtime: minuteText(at),
      status: 2,
    }))
  return [...cards, ...animals, ...coins]
}

/** How many benefits a user can claim or use now. */
function countWaiting(call: Call, user: User): number {
  const [ownCoupons] = coupons(call, user)
  const [ownGoods] = goods(call, user)
  const packets = packetRows(call, user).filter(({ status }) => status === '1')
  const rest = others(call, user).filter(({ status }) => status === 1)
  return ownCoupons.length + ownGoods.length + packets.length + rest.length
}

/** How many waited when the user last looked, by user name. */
const seen = content<Record<string, number>>('seenBenefits', () => ({}))

/** What the tabs show of the card pack: its bubble floats until the user has looked. */
export function newBenefits(call: Call, user: User) {
  const num = countWaiting(call, user)
  const known = seen(call.store)[user.username] ?? 0
  // once one was claimed, the next one is new again
  if (num < known) seen(call.store)[user.username] = num
  return { num, clickstatus: num > known ? '0' : '1' }
}

const codes = limitAttempts(10, 3_600_000, '输错的次数太多了，请一小时后再试')

export const cardPack: Endpoints = {
  'cardpack/coupon'(call) {
    const user = needUser(call)
    seen(call.store)[user.username] = countWaiting(call, user)
    const [usable, used, over] = coupons(call, user)
    return { data: describeStates([[...usable, ...offersFor(call, user)], used, over]) }
  },

  'cardpack/mall': (call) => ({ data: describeStates(goods(call, needUser(call))) }),

  'cardpack/redpacket'(call) {
    const rows = packetRows(call, needUser(call))
    return { data: describeStates(sortOut(rows, ({ state }) => state)) }
  },

  'cardpack/other'(call) {
    const lists = others(call, needUser(call))
    return { data: { counts: lists.length, lists } }
  },

  /** A code from a parcel or a poster brings a coupon, each user once. */
  'promotioncoupon/cardtocoupon'(call) {
    const user = needUser(call)
    codes.check(user.username, call.now)
    if (call.text('card_number').trim().toUpperCase() !== 'QLN2026') {
      codes.note(user.username, call.now)
      throw new Refusal(call.text('card_number') ? cardRefused : '请输入券码')
    }
    if (hasGotCoupon(call, user, 'code')) throw new Refusal(cardRefused)
    giveCoupon(call, user, 'code')
    return { message: '兑换成功' }
  },
}
