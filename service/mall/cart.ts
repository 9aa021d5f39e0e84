/*
 * Keeps each user's cart, prices chosen lines of it and shows them grouped by merchant. Requests
 * name lines by key; `priceCart` finds them in the stored cart and takes prices and counts from
 * there, so that what a checkout sends can't change them. The coupon endpoint relies on the same
 * pricing. `readLines` is the common entrance for the lines that a checkout sends, whether or not
 * they come from a cart.
 */
import { type OrderLine, toCents, toYuan } from '../../rules/mallPrice'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { readJson } from '../core/form'
import { content, type Store } from '../core/store'
import { needUser, type User } from '../ledger/users'
import { couponLines, describeCoupon, usableCoupons } from './coupons'
import { findGoods, type Goods } from './goods'
import { choicesOf } from './variants'

/**
 * The fees are in yuan; `priceCart` turns them into cents.
 */
const merchants = {
  qinglu: { company: '青鹭鸟自营店', fee: 0 },
  lvye: { company: '绿野日用', fee: 6 },
}

interface CartLine {
  key: string
  goods: Parameters<typeof findGoods>[0]
  merchant: keyof typeof merchants
  count: number
  /** the chosen combination of its options, by their places */
  variant?: string
}

/** By user name. Nothing in the app fills a cart, so that everybody finds some goods there. */
const carts = content<Record<string, CartLine[]>>('carts', () => ({}))

/**
 * A function, so that each user gets lines of their own and not a shared list.
 */
const sampleCart = (): CartLine[] => [
  { key: '1204', goods: 854, merchant: 'qinglu', count: 1 },
  { key: '1207', goods: 851, merchant: 'qinglu', count: 2 },
  { key: '1215', goods: 853, merchant: 'lvye', count: 1, variant: '0-1-0' },
  { key: '1216', goods: 857, merchant: 'lvye', count: 1 },
]

/**
 * Even reading stores the sample cart for a user who has none. A cart that was emptied is an empty
 * list, which `??=` leaves alone, so the samples don't come back.
 */
const cartOf = (store: Store, username: string) => (carts(store)[username] ??= sampleCart())

interface PricedCartLine extends CartLine, OrderLine {
  item: Goods
  /** of the merchant, in cents, on the first of their lines */
  fee: number
}

/** The lines of these keys, merchant by merchant, with what each costs. */
export function priceCart(call: Call, { username }: User, keys: string[]): PricedCartLine[] {
  const cart = cartOf(call.store, username).filter(({ key }) => keys.includes(key))
  // Comparing the lengths catches keys that aren't in the cart as well as repeated ones: 1204 sent
  // twice finds one line for two keys.
  if (!keys.length || cart.length !== keys.length) {
    throw new Refusal('购物车里的商品有变化，请返回购物车重新选择')
  }
  // The result follows the cart and its merchants, not the order of `keys`; callers have to match
  // lines by key.
  return grouped(cart).flatMap((lines) =>
    lines.map((line, index) => {
      const item = findGoods(line.goods)
      // A coin takes off one cent: two pieces at 300 coins give 600 coins and 600 cents off. The
      // fee stands on the merchant's first line alone, so that adding up all lines counts it once.
      const coins = (item.coins ?? 0) * line.count
      return {
        ...line,
        item,
        money: toCents(item.yuan) * line.count,
        coins,
        off: coins,
        fee: index ? 0 : toCents(merchants[line.merchant].fee),
      }
    }),
  )
}

/** What has been bought lies in the cart no more. */
export function dropFromCart(store: Store, username: string, keys: (string | undefined)[]): void {
  // Without this, lines that have no key would still put the sample cart into the store for a user
  // who never opened it.
  if (!keys.some(Boolean)) return
  carts(store)[username] = cartOf(store, username).filter(({ key }) => !keys.includes(key))
}

export const cartPages: Endpoints = {
  'mall/cart'(call) {
    const cart = cartOf(call.store, needUser(call).username)
    return { data: grouped(cart).map((lines) => lines.map((line) => describe(line, call))) }
  },

  'mall/showcart'(call) {
    const lines = priceCart(call, needUser(call), call.need('key').split(','))
    return { data: grouped(lines).map((group) => group.map((line) => describe(line, call))) }
  },

  'mall/delcart'(call) {
    dropFromCart(call.store, needUser(call).username, [call.need('key')])
    return { message: '已删除' }
  },

  /** The coupons that an order of these lines takes, and which of them counts for which line. */
  'promotioncoupon/usable'(call) {
    const user = needUser(call)
    const sent = readLines(call)
    const lines = priceCart(
      call,
      user,
      sent.map(({ key }) => String(key)),
    )
    // A coupon's minimum is measured over all lines that it fits together, so this needs the whole
    // order at once. A coupon without keys is left out of the answer.
    const usable = usableCoupons(call, user).map((coupon) => ({
      coupon,
      keys: couponLines(coupon, user, lines).map(({ key }) => key),
    }))
    return {
      data: sent.map((line) => ({
        ...line,
        coupon: usable
          .filter(({ keys }) => keys.includes(String(line.key)))
          .map(({ coupon }) => coupon.id),
      })),
      coupon: usable
        .filter(({ keys }) => keys.length)
        .map(({ coupon }) => describeCoupon(coupon, call.now)),
    }
  },
}

/** What a checkout writes of each thing bought. */
export function readLines({ need }: Call): Record<string, unknown>[] {
  try {
    const lines = readJson(need('odatas'))
    // `Object(line) === line` holds for objects and fails for null, numbers and strings. An empty
    // list is refused too, so callers may use the first line without checking.
    if (Array.isArray(lines) && lines.length && lines.every((line) => Object(line) === line))
      return lines
  } catch {
    // no JSON at all
  }
  throw new Refusal('订单内容有误，请重新下单')
}

function grouped<Line extends CartLine>(cart: Line[]): Line[][] {
  // A set keeps the order in which merchants first appear: lines of lvye, qinglu and lvye become
  // two groups, lvye with two lines and then qinglu.
  const names = [...new Set(cart.map(({ merchant }) => merchant))]
  return names.map((name) => cart.filter(({ merchant }) => merchant === name))
}

function describe({ key, goods, merchant, count, variant }: CartLine, { settings }: Call) {
  const item = findGoods(goods)
  const { itemid, title, picture, yuan = 0, coins = 0, catid = '' } = item
  // Missing choices are undefined and become empty texts below, so that the answer has the same
  // fields for goods with and without options.
  const [first, second, third] = variant ? choicesOf(item, variant) : []
  const { company, fee } = merchants[merchant]
  return {
    key,
    itemid,
    title,
    thumb: `${settings.pictureBase}/${picture}`,
    mode: '0',
    a: count,
    n1: first?.name ?? '',
    m1: first?.value ?? '',
    n2: second?.name ?? '',
    m2: second?.value ?? '',
    n3: third?.name ?? '',
    m3: third?.value ?? '',
    paytype: coins ? '3' : '2',
    integral: yuan.toFixed(2),
    price: 0,
    username: merchant,
    company,
    fee_start_1: fee.toFixed(2),
    seller: merchant,
    catid,
    credit: coins * count,
    rmb: toYuan(coins * count),
  }
}
