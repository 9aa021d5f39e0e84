import type { Call, Endpoints } from '../core/endpoint'
import { ordersOf } from '../ledger/orders'
import { alipayOf, needUser, type User } from '../ledger/users'
import { usablePropCards } from '../rewards/propCards'

/** The user's live profile, which every page asks for anew; each area adds its own fields. */
export const userInfo: Endpoints = {
  'user/userinfo'(call) {
    const user = needUser(call)
    const more = call.areas.map((area) => area.userInfo?.(user, call))
    return { data: Object.assign(describe(user, call), ...more) }
  },
}

function describe(user: User, call: Call) {
  const { username, passport, credit, credittop, regtime, heart, userweight } = user
  const { mobile, groupid, partner } = user
  return {
    username,
    passport,
    credit,
    credittop,
    creditconsume: credittop - credit,
    regtime,
    counts: ordersOf(call.store, username).length,
    heart,
    userweight,
    odds_card_num: usablePropCards(call, user).length,
    is_hhr: partner ? '1' : '0',
    hhr_status: partner === 'barred' ? '1' : '0',
    groupid,
    mobile,
    alipayid: alipayOf(user),
    app_energy_status: Number(user.energy),
    ...untouched,
  }
}

/** No page of the app changes these yet. */
const untouched = {
  /** whether the mini-program is among the favourites in Alipay */
  alifav: 0,
  alipay_desk_credit_status: 0,
  biz_card_no: '',
}
