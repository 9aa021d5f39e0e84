import type { Call, Endpoints } from './endpoint'
import { orders } from './orders'
import { needUser, type User } from './users'

/** The user's live profile, which every page asks for anew. */
export const userInfo: Endpoints = {
  'user/userinfo': (call) => ({ data: describe(needUser(call), call) }),
}

/** Growth values at which the member levels from 2 on begin. */
const levels = [100, 500, 2000, 5000, 10000]

function describe(user: User, { store }: Call) {
  const { username, passport, credit, credittop, regtime, heart, userweight, growths } = user
  const { mobile, alipayid, groupid, benefits } = user
  return {
    username,
    passport,
    credit,
    credittop,
    creditconsume: credittop - credit,
    regtime,
    counts: orders(store).filter((order) => order.username === username).length,
    heart,
    userweight,
    all_co2e: Math.round(userweight * 36) / 10,
    growths,
    member_vip: 1 + levels.filter((level) => growths >= level).length,
    welfarecounts: benefits,
    groupid,
    mobile,
    alipayid,
    app_energy_status: Number(user.energy),
  }
}
