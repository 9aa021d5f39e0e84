/*
 * Lists goods for the app, priced for whoever asks. The general list goes through describeGoods,
 * which is exported for other pages, while the members' list builds its own shorter entries. Both
 * work without a user, and both take the number of exchanges from the orders at the time of the
 * call.
 */
import { slotAnswer } from '../core/advertisements'
import { type Call, type Endpoints, forAnyone } from '../core/endpoint'
import { findUser } from '../ledger/users'
import { memberLevel } from '../membership/member'
import { memberDiscount } from '../membership/vouchers'
import { findListed } from './categories'
import { type Goods, goods, payTypeOf } from './goods'
import { countTaken } from './orders'
import { describeYuan, memberPrice, type Viewer, viewerOf } from './prices'

export const offers: Endpoints = {
  /** with a slot its advertisements */
  'mall/list': forAnyone((call) =>
    call.text('adid') ? slotAnswer(call) : { data: describeGoods(findListed(call), call) },
  ),

  /** what the personal centre offers to members */
  'membervip/vipmalllist': forAnyone((call) => {
    const user = findUser(call)
    // Without a user the level and discount are 0. The offers are still listed, but with status 0,
    // since goods without a level are skipped below.
    const level = user ? memberLevel(call, user) : 0
    const discount = user ? memberDiscount(call, user) : 0
    const data = goods.flatMap(({ itemid, title, picture, coins = 0, ...one }) => {
      if (!one.level) return []
      const offer = {
        itemid,
        title,
        thumb: `${call.settings.pictureBase}/${picture}`,
        hits: countTaken(call.store, itemid),
        price: coins,
        points_discount_price: memberPrice(coins, discount),
        vip: one.level,
        status: Number(level >= one.level),
        fee_status: one.hasPostage ? '1' : '0',
      }
      return [offer]
    })
    return { data }
  }),
}

/** The goods as the lists of the app show them, priced for the user. */
export function describeGoods(found: Goods[], call: Call) {
  // The viewer is worked out once for the whole list, not again for each of the goods.
  const viewer = viewerOf(call, findUser(call))
  return found.map((one) => describe(one, viewer, call))
}

function describe(one: Goods, viewer: Viewer, { settings, store }: Call) {
  const { itemid, title, picture, coins = 0, yuan, options, hasPostage } = one
  // Goods with a price in yuan get no discounted coin price, and their price is 0 whatever their
  // coins say. The fields of describeYuan are spread last, so they replace equal names above them.
  // An empty discount leaves points_discount_price out of the answer altogether.
  const discounted = yuan ? '' : memberPrice(coins, viewer.discount)
  return {
    itemid,
    title,
    thumb: `${settings.pictureBase}/${picture}`,
    mode: options ? '3' : '0',
    fee_status: hasPostage ? '1' : '0',
    paytype: payTypeOf(one),
    price: yuan ? 0 : coins,
    hits: countTaken(store, itemid),
    ...(discounted && { points_discount_price: discounted }),
    ...(yuan && describeYuan(one, viewer)),
  }
}
