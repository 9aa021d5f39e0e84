import { slotAnswer } from '../core/advertisements'
import { videoGoods } from '../../rules/topUp'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { findUser, needUser } from '../ledger/users'
import { memberLevel } from '../membership/member'
import { videoShow } from '../membership/topUps'
import { findListed } from './categories'
import { type Goods, goods } from './goods'

export const offers: Endpoints = {
  /** with a slot its advertisements */
  'mall/list': (call) =>
    call.text('adid') ? slotAnswer(call) : { data: describeGoods(findListed(call), call) },

  'mall/show'({ text }) {
    if (text('itemid') === videoGoods) return { data: videoShow }
    throw new Refusal('商品不存在')
  },

  /** what the personal centre offers to members */
  'membervip/vipmalllist'(call) {
    const user = findUser(call)
    const level = user ? memberLevel(call, user) : 0
    const data = goods.flatMap(({ itemid, title, picture, coins = 0, ...one }) => {
      if (!one.level) return []
      const offer = {
        itemid,
        title,
        thumb: `${call.settings.pictureBase}/${picture}`,
        hits: 1200 + Number(itemid) * 3,
        price: coins,
        points_discount_price: memberPrice(coins, level),
        vip: one.level,
        status: Number(level >= one.level),
        fee_status: one.hasPostage ? '1' : '0',
      }
      return [offer]
    })
    return { data }
  },
}

/** Members from level 3 on pay nine tenths of a price in coins. */
function memberPrice(coins: number, level: number): number | '' {
  return level >= 3 ? Math.floor(coins * 0.9) : ''
}

/** The goods as the lists of the app show them, priced for the user. */
export function describeGoods(found: Goods[], call: Call) {
  const level = call.text('username') ? memberLevel(call, needUser(call)) : 0
  return found.map((one) => describe(one, level, call))
}

/** A guest has the level 0. */
function describe(one: Goods, level: number, { settings }: Call) {
  const { itemid, title, picture, coins = 0, yuan, coupon, hasVariants } = one
  const discounted = yuan ? '' : memberPrice(coins, level)
  return {
    itemid,
    title,
    thumb: `${settings.pictureBase}/${picture}`,
    mode: hasVariants ? '3' : '0',
    fee_status: one.hasPostage ? '1' : '0',
    paytype: yuan ? (coins ? '3' : '2') : '1',
    price: coins,
    hits: 60 + ((Number(itemid) * 37) % 900),
    ...(discounted && { points_discount_price: discounted }),
    ...(yuan && pricesInYuan(yuan, coins, level ? coupon : 0)),
  }
}

/** A hundred coins take one yuan off. */
function pricesInYuan(yuan: number, coins: number, coupon = 0) {
  const less = (coins / 100).toFixed(2)
  return {
    integral: yuan.toFixed(2),
    user_after_deduction_rmb: (yuan - coins / 100 - coupon).toFixed(2),
    most_deduction_rmb: (yuan - coins / 100).toFixed(2),
    user_credit_deduction: less,
    credit_rmb_deduction: less,
    ...(coupon && { user_coupon_deduction: coupon.toFixed(2) }),
  }
}
