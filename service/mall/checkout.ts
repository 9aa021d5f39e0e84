/*
 * Takes orders from the three checkouts of the app: a group purchase, the cart, and goods bought
 * directly. The signature is checked first, over the names that belong to the kind of checkout;
 * then the matching function in `orders` prices the goods anew, compares the result with what the
 * buyer has seen, and hands the lines to `placeLines`. A refusal at any of these steps comes
 * before that call. Amounts are compared in whole cents.
 */
import { priceOrder, toCents, toYuan } from '../../rules/mallPrice'
import { secretOf } from '../../rules/secrets'
import { signRequest } from '../../rules/signature'
import { isMallTopUpNumber } from '../../rules/topUp'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { needUser, type User } from '../ledger/users'
import { activities } from './activities'
import { priceCart, readLines } from './cart'
import { couponKinds } from './couponKinds'
import { couponLines, needCoupon } from './coupons'
import { findGoods } from './goods'
import { checkGroup } from './groups'
import { countJoined, placeLines, topUps } from './orders'
import { buyGoods } from './buyNow'
import { priceHasChanged, readContact, readOption, type SentLine } from './sentLines'
import { describeVariant } from './variants'

export const checkout: Endpoints = {
  'mall/order': {
    hasOwnProof: true,
    answer(call) {
      const user = needUser(call)
      const lines = readLines(call)
      checkSignature(call, lines)
      // `kindOf` gives the same kind here as in `checkSignature`, since it reads the same values;
      // an order can't be signed as one kind and placed as another.
      const id = orders[kindOf(call, lines)](call, user, lines)
      return { message: '下单成功', data: { id } }
    },
  },
}

type Kind = 'group' | 'cart' | 'goods'

function kindOf({ text }: Call, [line]: SentLine[]): Kind {
  // Looked at before the version, so a group purchase stays one whatever version it sends. Only
  // the first line decides.
  if (line.promotion_type === 'promotion_collage') return 'group'
  return text('version') === '4' ? 'goods' : 'cart'
}

const orders: Record<Kind, (call: Call, user: User, lines: SentLine[]) => string> = {
  group: orderGroup,
  cart: orderCart,
  goods(call, user, [line]) {
    const bought = buyGoods(call, user, line)
    const recharge_mobile = call.text('recharge_mobile')
    const isTopUp = bought.catid === topUps
    // The phone number is checked and stored for top-ups alone; with other goods it is ignored,
    // though it is still part of the signature.
    if (isTopUp && !isMallTopUpNumber(recharge_mobile))
      throw new Refusal('请检查需要充值的手机号码是否填写正确！')
    return placeLines(call, user, [{ ...bought, ...(isTopUp && { recharge_mobile }) }])
  },
}

/** Each checkout signs the goods, amounts and numbers of its lines, beside some of its own values. */
const signedNames: Record<Kind, string[]> = {
  group: ['appkey', 'brandorderid', 'version', 'welfaretype'],
  cart: ['appkey', 'coupon_id', 'version'],
  goods: ['appkey', 'brandorderid', 'coupon_id', 'recharge_mobile', 'version', 'welfaretype'],
}

function checkSignature(call: Call, lines: SentLine[]): void {
  const { text, settings } = call
  const kind = kindOf(call, lines)
  // Lines are joined without separators, in the order sent. A group leaves the amount empty: item
  // 805 with integral 15.8 and number 1 gives 80515.81. `join` writes missing values as nothing.
  const mainstr = lines
    .map(({ itemid, amount, integral, number }) =>
      [itemid, kind === 'group' ? '' : amount, integral, number].join(''),
    )
    .join('')
  const values = Object.fromEntries(signedNames[kind].map((name) => [name, text(name)]))
  const expected = signRequest({ ...values, mainstr }, secretOf(text('appkey'), settings))
  if (text('sign') !== expected) throw new Refusal('签名有误，请求没有被接受')
}

function orderGroup(call: Call, user: User, [line]: SentLine[]): string {
  const [activity, id] = [String(line.promotion_id), String(line.collage_id ?? '')]
  checkGroup(call, user.username, activity, id)
  const { goods, price, stock, option } = activities[activity]
  // Reaching the stock is enough to refuse: with a stock of 200, the order that finds 200 joined
  // is too late.
  if (countJoined(call.store, activity) >= stock) throw new Refusal('这件商品已经卖完了')
  if (toCents(String(line.integral)) !== toCents(price)) throw new Refusal(priceHasChanged)
  const variants = option?.values.map((value) => `${option.name}:${value}`)
  // The option has to equal one of the texts built from the table, such as 颜色:藏青. Activities
  // without options skip the refusal below and get an empty note.
  const note = variants?.find((one) => one === readOption(line)) ?? ''
  if (variants && !note) throw new Refusal('请选择规格')
  const { itemid: mallid, title, picture: thumb, catid } = findGoods(goods)
  return placeLines(call, user, [
    {
      mallid,
      title,
      thumb,
      catid,
      paytype: '2',
      integral: price,
      note,
      ...readContact(line),
      group: { activity, id },
    },
  ])
}

function orderCart(call: Call, user: User, sent: SentLine[]): string {
  const keys = sent.map(({ key }) => String(key))
  // From here on `lines` is in the cart's order, merchant by merchant, while `sent` keeps the
  // buyer's. Indexes into `shares` and `covered` belong to `lines`.
  const lines = priceCart(call, user, keys)
  const coupon = call.text('coupon_id')
  const held = coupon ? needCoupon(call, user.username, coupon) : undefined
  const fitting = held ? couponLines(held, user, lines) : []
  if (held && !fitting.length) throw new Refusal('这张优惠券不能用于所选商品')

  const kind = held && couponKinds[held.kind]
  // One line with a deduction is enough to use coins for the whole order; `covered` then tells
  // which lines they pay for.
  const usesCoins = sent.some(({ deduction_amount }) => Number(deduction_amount) > 0)
  // `fitting` holds the very objects of `lines`, so `includes` finds them by identity. Copying the
  // lines before this would make the coupon fit none.
  const { shares, covered, spentCoins, total } = priceOrder(
    lines.map((line) => ({ ...line, hasCoupon: fitting.includes(line) })),
    {
      postage: lines.reduce((sum, { fee }) => sum + fee, 0),
      balance: user.credit,
      usesCoins,
      coupon: kind && { isRate: Boolean(kind.isRate), price: kind.price },
    },
  )
  if (total !== totalOf(sent)) throw new Refusal(priceHasChanged)

  const contact = readContact(sent[0])
  return placeLines(
    call,
    user,
    lines.map(({ key, item, variant, count, money, coins, off, fee }, index) => {
      // A covered line of 10 yuan with 200 coins is stored with price 200 and integral 8;
      // otherwise it has price 0 and integral 10. The coupon's share isn't taken off the integral
      // but stands beside it in `coupon_sum`, and its id goes on the first line only.
      const isCovered = spentCoins > 0 && covered[index]
      return {
        key,
        mallid: item.itemid,
        title: item.title,
        thumb: item.picture,
        catid: item.catid,
        number: count,
        paytype: item.coins ? '3' : '2',
        price: isCovered ? coins : 0,
        integral: Number(toYuan(money - (isCovered ? off : 0))),
        fee: Number(toYuan(fee)),
        coupon_sum: Number(toYuan(shares[index])),
        ...(coupon && !index && { coupon }),
        note: variant ? describeVariant(item, variant) : '',
        ...contact,
      }
    }),
  )
}

/** What the buyer has seen: the first line of each merchant tells the money and the postage of them all. */
function totalOf(lines: SentLine[]): number {
  // Every line of a merchant may repeat the merchant's sums, so only the first one with each
  // seller is counted.
  const isFirst = ({ seller }: SentLine, index: number) =>
    lines.findIndex((line) => line.seller === seller) === index
  const money = lines
    .filter(isFirst)
    .reduce((sum, { integral, fee }) => sum + toCents(String(integral)) + toCents(String(fee)), 0)
  // Unlike the money, coupon shares are added up over all lines. Merchants at 51.80 with no
  // postage and 74.80 with 6 give 13260 cents; a share of 5 leaves 12760, which has to equal
  // `total`.
  return money - lines.reduce((sum, { coupon_sum }) => sum + toCents(String(coupon_sum)), 0)
}
