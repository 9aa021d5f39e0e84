/*
 * Answers what the page of some goods asks: the goods with prices, options and stock, what coupons
 * and coins take off a choice, and which coupons count. An endpoint finds the goods, then makes a
 * viewer of the user, and both go through the price functions, so a visitor and a member see
 * different figures. Whether goods have a price in yuan splits nearly every answer in two, and
 * combinations are told by keys such as "1-0-0" throughout.
 */
import { toYuan } from '../../rules/mallPrice'
import { videoGoods } from '../../rules/topUp'
import { findRenewal } from '../campaigns/renewals'
import { fill } from '../core/advertisements'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { findUser, needUser } from '../ledger/users'
import { videoShow } from '../membership/topUps'
import { couponLines, describeCoupon, offersFor, usableCoupons } from './coupons'
import { favouriteOf } from './favourites'
import { type Goods, goods, payTypeOf } from './goods'
import { countSold, countTaken, topUps } from './orders'
import { endOfMonth, vouchersLeft } from '../membership/vouchers'
import { stockOf } from './stock'
import { describeYuan, memberPrice, priceOf, quoteYuan, type Viewer, viewerOf } from './prices'
import { combinationsOf, skuidOf } from './variants'

export function needGoods(itemid: string): Goods {
  const found = goods.find((one) => one.itemid === itemid)
  if (!found) throw new Refusal('商品不存在')
  return found
}

/** In yuan; most goods are sent free. */
export function postageOf({ itemid, isGift, hasPostage }: Goods): number {
  // Gifts come first, whatever `hasPostage` says. One that findRenewal doesn't know costs 8 yuan,
  // like one that isn't free.
  if (isGift) return findRenewal(itemid)?.isFree ? 0 : 8
  return hasPostage ? 6 : 0
}

export const goodsPages: Endpoints = {
  'mall/show': forAnyone((call) => {
    // This top-up has a ready page, so it is answered before `needGoods` looks its number up.
    if (call.text('itemid') === videoGoods) return { data: videoShow }
    const item = needGoods(call.need('itemid'))
    const viewer = viewerOf(call, findUser(call))
    // The member discount is for prices in coins; with 0 both coupon fields below stay empty. The
    // `!` on viewer.user relies on there being a user whenever there is a discount.
    const discount = item.yuan ? 0 : viewer.discount
    const data = {
      show: describeShow(call, item, viewer),
      attrs: describeOptions(item),
      stocks: item.options ? describeStocks(call, item, viewer) : {},
      points_discount_coupon_info: discount
        ? {
            price: discount,
            expire_time: endOfMonth(call.now),
            not_used_num: vouchersLeft(call, viewer.user!),
          }
        : {},
      points_discount_coupon: discount ? [{ price: discount }] : [],
    }
    return { data }
  }),

  'mall/mall_deduction': forAnyone((call) => {
    const item = needGoods(call.need('mall_id'))
    // Text that is missing, 0 or no number becomes 1 through `||`, and Math.max lifts "-2" to 1.
    const [count, key] = [Math.max(1, Number(call.text('a')) || 1), call.text('attr')]
    const viewer = viewerOf(call, findUser(call))
    // the coupon that the checkout will choose
    const coupon = quoteYuan(item, viewer).used ?? ('none' as const)
    const choice = { count, key, coupon }
    const { integral, user_after_deduction_rmb, ...yuan } = describeYuan(item, viewer, choice)
    // The discount is applied to the total: three pieces at 180 coins go into memberPrice as 540,
    // not one by one.
    const coins = priceOf(item, key).coins * count
    const data = item.yuan
      ? {
          integral,
          coupon_deduction: yuan.user_coupon_deduction,
          credit_deduction: yuan.user_credit_deduction,
          user_after_deduction_rmb,
          points_price: 0,
          points_discount_price: '',
        }
      : { points_price: coins, points_discount_price: memberPrice(coins, viewer.discount) }
    return { data }
  }),

  /** What the buyer's coins take off. */
  'mall/pricermbrate'(call) {
    const count = Math.max(1, Number(call.text('quantity')) || 1)
    const choice = { count, key: call.text('attr'), coupon: 'none' as const }
    const viewer = viewerOf(call, needUser(call))
    // With the coupon set to 'none', this is what coins do without one. If they can't be used,
    // both figures are zero.
    const { canUseCoins, coins, off } = quoteYuan(needGoods(call.need('itemid')), viewer, choice)
    return {
      data: [canUseCoins ? { credit: coins, rmb: toYuan(off) } : { credit: 0, rmb: '0.00' }],
    }
  },

  /** The coupons that count for some goods: held ones, and those to be claimed. */
  'promotioncoupon/coupon'(call) {
    const user = needUser(call)
    const item = needGoods(call.need('mallid'))
    // The endless amount lets no minimum spend rule a coupon out, so only the goods themselves
    // decide.
    const line = { item, money: Infinity }
    const mine = usableCoupons(call, user).filter((one) => couponLines(one, user, [line]).length)
    // A coupon still to be claimed belongs to nobody and has no dates yet, so only its kind is
    // filled in.
    const offered = offersFor(call, user).filter(
      ({ coupon_id: kind }) =>
        couponLines({ kind, id: '', username: '', from: 0, to: 0 }, user, [line]).length,
    )
    return { data: [...offered, ...mine.map((one) => describeCoupon(one, call.now))] }
  },

  /** The slot's advertisements, with the user's coins. */
  'mall/acgood': forAnyone((call) => {
    const slot = call.text('adid')
    // `??` keeps a balance of 0 apart from the empty text that a visitor gets.
    return { data: { ad: fill(slot, call)[slot] ?? [], credit: findUser(call)?.credit ?? '' } }
  }),
}

function describeShow(call: Call, item: Goods, viewer: Viewer) {
  const { itemid, title, picture, catid = '', options = [], limit } = item
  const { coins, yuan } = priceOf(item)
  const discounted = item.yuan ? '' : memberPrice(coins, viewer.discount)
  const thumb = `${call.settings.pictureBase}/${picture}`
  // There has to be at least one key, even without options, since Math.min of nothing is Infinity.
  const prices = combinationsOf(item).map((key) => priceOf(item, key)[item.yuan ? 'yuan' : 'coins'])
  // The set merges equal ends: 25.5 and 27.5 read "25.50-27.50", while one price for all reads
  // "25.50".
  const range = (read: (price: number) => number | string) =>
    [...new Set([Math.min(...prices), Math.max(...prices)])].map(read).join('-')
  // The three name and value fields are there even for missing options, as empty text.
  // describeYuan is spread last so that its fields replace those above, such as `integral`; for
  // goods in coins it adds nothing.
  return {
    itemid,
    catid,
    title,
    thumb,
    albums: [thumb],
    content:
      catid === topUps
        ? '<p>付款后24小时内到账，移动、联通、电信都可以充。</p><p>请仔细核对手机号，充错了无法退回。</p>'
        : `<p>${title}，由青鹭鸟仓库统一发货。</p><p>每一件都来自我们长期合作的环保工厂，包装用的是回收纸箱，拆开后可以留着装下一包旧衣服。</p>`,
    status: '3',
    paytype: payTypeOf(item),
    mode: options.length ? '3' : '0',
    price: item.yuan ? 0 : coins,
    points_discount_price: discounted,
    scop_integral: range((price) => (item.yuan ? price.toFixed(2) : price)),
    discount_scop_integral: discounted && range((price) => memberPrice(price, viewer.discount)),
    yprice: yuan.toFixed(2),
    amounts: stockOf(call, item),
    hits: countTaken(call.store, itemid),
    islimit: limit ? '2' : '0',
    limitnum: limit ?? 0,
    user_limit_num_order_counts: viewer.user
      ? countSold(call.store, { itemid, buyer: viewer.user.username })
      : 0,
    fee_start_1: postageOf(item).toFixed(2),
    credit: viewer.user?.credit ?? '',
    is_fav: favouriteOf(call, viewer.user, itemid) || '',
    ...Object.fromEntries(
      [0, 1, 2].flatMap((place) => [
        [`n${place + 1}`, options[place]?.name ?? ''],
        [`v${place + 1}`, options[place]?.values.join('|') ?? ''],
      ]),
    ),
    username: 'qinglu',
    integral: '0.00',
    ...(item.yuan && describeYuan(item, viewer)),
  }
}

/**
 * Lists under each value the combinations that contain it, by comparing the key's part for that
 * option with the value's place. For 807, 天蓝色 gathers the keys that begin with 0, and 52-56cm
 * those with 1 in the middle.
 */
function describeOptions(item: Goods) {
  const keys = combinationsOf(item)
  return (item.options ?? []).map(({ name, values }, option) => ({
    name,
    child: values.map((value, place) => ({
      name: value,
      key: keys.filter((key) => Number(key.split('-')[option]) === place),
    })),
  }))
}

function describeStocks(call: Call, item: Goods, viewer: Viewer) {
  const stocks = combinationsOf(item).map((key) => {
    const { yuan, coins } = priceOf(item, key)
    const amount = stockOf(call, item, key)
    // Goods in coins have no deductions, so the two fields below become empty text.
    const price = item.yuan ? describeYuan(item, viewer, { key }) : undefined
    return [
      key,
      {
        title: item.title,
        thumb: `${call.settings.pictureBase}/${item.picture}`,
        amount,
        status: amount ? 0 : 1,
        price: yuan.toFixed(2),
        credit: item.yuan ? 0 : coins,
        skuid: skuidOf(item, key),
        user_deduction_rmb: price?.user_deduction_rmb ?? '',
        user_deduction_credit: price?.user_deduction_credit ?? '',
        note: '',
      },
    ]
  })
  // Turns the pairs into an object, so that a chosen key finds its stock directly.
  return Object.fromEntries(stocks)
}
