import { memberGrade } from '../../rules/userInfo'
import type { Call, Endpoints } from '../core/endpoint'
import { ordersOf } from '../ledger/orders'
import { alipayOf, needOwner, needUser, type User } from '../ledger/users'

/** The user's live profile, which every page asks for anew. */
export const userInfo: Endpoints = {
  'user/userinfo'(call) {
    const user = needOwner(call)
    if (call.text('is_pop') === '1') user.knownLevel = memberLevel(user)
    const more = call.areas.map((area) => area.userInfo?.(user, call))
    return { data: Object.assign(describe(user, call), ...more) }
  },

  'envcash/partner_info'(call) {
    const { is_hhr, hhr_status } = describe(needUser(call), call)
    return { data: { is_hhr, hhr_status } }
  },
}

/** Growth values at which the member levels from 2 on begin. */
const levels = [100, 500, 2000, 5000, 10000]

export function memberLevel({ growths }: User): number {
  return 1 + levels.filter((start) => growths >= start).length
}

/** Kilograms of CO2e that a user's old clothes have saved. */
export function avoidedCarbon({ userweight }: User): number {
  return Math.round(userweight * 36) / 10
}

/** Kilograms of CO2e avoided at which the three achievement trees are lit. */
const trees = [20, 100, 500]

function describe(user: User, { store, now }: Call) {
  const { username, passport, credit, credittop, regtime, heart, userweight, growths } = user
  const { mobile, groupid, benefits, propCards, birthday, partner, memberid } = user
  const level = memberLevel(user)
  const co2e = avoidedCarbon(user)
  return {
    username,
    passport,
    credit,
    credittop,
    creditconsume: credittop - credit,
    regtime,
    counts: ordersOf(store, username).length,
    heart,
    userweight,
    all_co2e: co2e,
    tree: trees.filter((weight) => co2e >= weight).length,
    growths,
    member_vip: level,
    vip_name: memberGrade(level).title,
    vip_pop: level === user.knownLevel ? '0' : level > user.knownLevel ? '1' : '2',
    vip_expire_tip: level > 1 ? `${new Date(now).getFullYear()}年12月31日` : '',
    odds_card_num: propCards,
    welfarecounts: benefits,
    is_hhr: partner ? '1' : '0',
    hhr_status: partner === 'barred' ? '1' : '0',
    groupid,
    mobile,
    alipayid: alipayOf(user),
    birthday: birthday || null,
    is_birthday_interest: hasBirthdayGift(user, now) ? '1' : '0',
    app_energy_status: Number(user.energy),
    muserid: memberid,
    ...untouched,
  }
}

/** No page of the app changes these yet. */
const untouched = {
  /** "0": a captain of the new kind, who earns environmental gold */
  new_lnz: '1',
  /** whether the mini-program is among the favourites in Alipay */
  alifav: 0,
  homepagestatus: 0,
  alipay_desk_credit_status: 0,
  biz_card_no: '',
}

export function hasBirthdayGift({ birthday, birthdayGiftYear }: User, now: number): boolean {
  const today = new Date(now)
  const [, month, day] = birthday.split('-').map(Number)
  const isToday = month === today.getMonth() + 1 && day === today.getDate()
  return isToday && birthdayGiftYear < today.getFullYear()
}
