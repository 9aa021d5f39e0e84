/*
 * Prices goods that are bought directly, without the cart, and turns them into the line of an
 * order. Two endpoints tell the app beforehand which coupons fit and what the member's discount
 * takes off; `buyGoods` then works everything out again from the goods and refuses a line whose
 * amount differs. Goods with a price in yuan go through `priceInYuan`, others through
 * `priceInCoins`. Nothing is stored here: the finished line goes back to the caller.
 */
import { toCents, toYuan } from '../../rules/mallPrice'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { needUser, type User } from '../ledger/users'
import { memberLevel } from '../membership/member'
import { memberDiscount } from '../membership/vouchers'
import { readLines } from './cart'
import { couponLines, describeCoupon, needCoupon, usableCoupons } from './coupons'
import { checkGift, pickupOf } from './gifts'
import { payTypeOf } from './goods'
import { needGoods, postageOf } from './goodsPages'
import type { NewLine } from './orders'
import { coinsFor, priceOf, quoteYuan, viewerOf } from './prices'
import { priceHasChanged, readContact, type SentLine } from './sentLines'
import { checkStock } from './stock'
import { combinationsOf, describeVariant, skuidOf } from './variants'

/** What is bought: the goods, how many, and which of their combinations, if they come in some. */
function readGoods({ itemid, number, skuid }: SentLine) {
  const item = needGoods(String(itemid))
  const keys = item.options ? combinationsOf(item) : []
  // An empty key stands both for goods without options and for a skuid that fits no combination;
  // `buyGoods` tells them apart by `item.options`.
  const key = keys.find((one) => skuidOf(item, one) === skuid) ?? ''
  return { item, count: Number(number), key }
}

export const buyNow: Endpoints = {
  'promotioncoupon/usable_new'(call) {
    const user = needUser(call)
    const { item, count, key } = readGoods(readLines(call)[0])
    const line = { item, money: toCents(priceOf(item, key).yuan) * count }
    // those that wait for a first pickup are shown, with the way to it
    const collected = { ...user, userweight: user.userweight || 1 }
    const coupon = usableCoupons(call, user)
      .filter((one) => couponLines(one, collected, [line]).length)
      .map((one) => describeCoupon(one, call.now))
    // This takes the weight from the user and not from the copy above, so a coupon can be listed
    // while the first pickup is still to come.
    return { data: { coupon, list: readLines(call), has_finish_brand: user.userweight > 0 } }
  },

  /** What goods in coins cost after the member's discount. */
  'promotioncoupon/usable_points_coupon'(call) {
    const { item, count, key } = readGoods(readLines(call)[0])
    const user = needUser(call)
    const whole = priceOf(item, key).coins * count
    const price = coinsFor(call, user, whole)
    const discount = memberDiscount(call, user)
    // When 160 coins become 144, the total is 144, the reduction 16, and the discount is listed.
    // When nothing comes off, the list is empty and the reduction 0.
    const coupon_list = price < whole ? [{ itemid: 'member', price: discount }] : []
    return { data: { total_amount: price, reduction_amount: whole - price, coupon_list } }
  },
}

/** The line of an order for goods bought at once; it refuses what can't be bought like that any more. */
export function buyGoods(call: Call, user: User, line: SentLine): NewLine {
  const { item, count, key } = readGoods(line)
  // `readGoods` converts the number without checking it: a missing one arrives as NaN, and this
  // refuses it along with 0, negative numbers and fractions.
  if (!(Number.isInteger(count) && count > 0)) throw new Refusal('请选择数量')
  if (item.isGift && count > 1) throw new Refusal('每笔回收订单只能带走一件礼品')
  if (item.level && memberLevel(call, user) < item.level) throw new Refusal('会员等级不足')
  // Has to come before stock and price, which are both asked for by this key.
  if (item.options && !key) throw new Refusal('请选择规格')
  checkStock(call, user.username, { item, count, key })
  const pickup = item.isGift ? pickupOf(call, user) : undefined
  // Compared with undefined, so that only a missing pickup skips the check; an empty value would
  // still be checked.
  if (pickup !== undefined) checkGift(call, { buyer: user.username, mallid: item.itemid, pickup })

  const price = item.yuan ? priceInYuan(call, user, line) : priceInCoins(call, user, line)
  const { itemid: mallid, title, picture: thumb, catid } = item
  return {
    ...price,
    mallid,
    title,
    thumb,
    catid,
    number: count,
    mode: item.options ? '3' : '0',
    ...(key && { skuid: skuidOf(item, key), sku_thumb: thumb }),
    paytype: payTypeOf(item),
    fee: postageOf(item),
    note: describeVariant(item, key),
    ...readContact(line),
    ...(pickup && { pickup }),
  }
}

function priceInCoins(call: Call, user: User, line: SentLine): Partial<NewLine> {
  const { item, count, key } = readGoods(line)
  const whole = priceOf(item, key).coins * count
  const price = coinsFor(call, user, whole)
  // The price that was sent is only compared, never used. An order at 144 is refused once the
  // discount is gone and the price is 160 again.
  if (Number(line.price) !== price) throw new Refusal(priceHasChanged)
  if (user.credit < price) throw new Refusal('鹭鸟币余额不足！')
  return { price, discount: whole - price }
}

/** The buyer's amount is the one before the coupon, which comes off here. */
function priceInYuan(call: Call, user: User, line: SentLine): Partial<NewLine> {
  const { item, count, key } = readGoods(line)
  const id = call.text('coupon_id')
  const held = id ? needCoupon(call, user.username, id) : undefined
  const price = quoteYuan(item, viewerOf(call, user), {
    count,
    key,
    coupon: held ?? 'none',
    usesCoins: Number(line.deduction_amount) > 0,
  })
  // A coupon that is still valid may take nothing off these goods. The order is refused then, so
  // that the coupon isn't tied to it for nothing.
  const isFitting = !held || price.coupon > 0
  if (!isFitting) throw new Refusal('这张优惠券不能用于所选商品')
  // With 15 yuan left to pay after a coupon of 5, the buyer has to have sent 20: 2000 cents
  // against 1500 + 500. Comparing whole cents avoids rounding errors of fractions.
  if (toCents(String(line.integral)) !== price.total + price.coupon)
    throw new Refusal(priceHasChanged)
  return {
    price: price.spentCoins,
    integral: Number(toYuan(price.total + price.coupon)),
    coupon_sum: Number(toYuan(price.coupon)),
    ...(held && { coupon: held.id }),
  }
}
