import { type Code, isCode } from '@rules/codes'
import { type OrderPrice, toCents, toYuan, twoPlaces } from '@rules/mallPrice'
import { type CartLine, moneyOf } from '@/common/mall/cart'

/** A line of the cart with what its order needs. */
export interface PayableLine extends CartLine {
  /** the merchant's postage in yuan */
  fee_start_1: Code
  seller: string
  catid: Code
  /** the variant */
  stock_skuid?: Code
  /** so many coins take so many yuan off, for all pieces */
  credit: Code
  rmb: Code
}

/** What the goods themselves cost in coins, without those of a variant. */
const coinsIn = ({ price, a }: PayableLine) => Number(price) * Number(a) || 0

interface Terms {
  price: OrderPrice
  /** whom it goes to, and what the buyer notes */
  delivery: object
  note?: string
  /** the coupons that count for a line, by its key */
  coupons?: Record<string, Code[]>
}

/**
 * The order as the service takes it. The first line of each merchant tells the money and coins of all
 * of theirs, the others their own; each also tells what it would be with the coins and without them.
 */
export function writeLines(groups: PayableLine[][], { price, delivery, ...terms }: Terms) {
  const flat = groups.flat()
  const isSpent = price.spentCoins > 0
  return groups.flatMap((group, cix) =>
    group.map((line, gix) => {
      const place = (one: PayableLine) => flat.indexOf(one)
      const isCovered = (one: PayableLine) => price.covered[place(one)]
      const told = gix ? [line] : group
      const sum = (read: (one: PayableLine) => number) =>
        told.reduce((total, one) => total + read(one), 0)
      const off = (one: PayableLine) => (isCovered(one) ? Math.round(Number(one.rmb) * 100) : 0)

      const money = sum(moneyOf)
      const without = toYuan(money)
      const withCoins = toYuan(money - sum(off))
      const coins = twoPlaces(
        sum((one) => (isCovered(one) ? Number(one.credit) : 0) + (gix ? 0 : coinsIn(one))),
      )
      const own = toYuan(moneyOf(line))
      const coinsEach = isCovered(line) ? Number(line.credit) / Number(line.a) : '0.00'
      const deduction = isCovered(line) ? line.rmb : 0
      const integral = isSpent ? withCoins : without
      const each = moneyOf(line) / Number(line.a)
      return {
        itemid: line.itemid,
        title: line.title,
        thumb: line.thumb,
        price: isSpent ? coinsEach : '0.00',
        integral,
        number: line.a,
        amount: isSpent ? coins : '0.00',
        seller: line.seller,
        fee: line.fee_start_1,
        ...delivery,
        s1: [line.m1, line.m2, line.m3, terms.note].join(''),
        key: line.key,
        skuid: isCode(line.mode, 3) ? (line.stock_skuid ?? '') : '',
        catid: line.catid,
        coupon_integral: own,
        coupon_sum: toYuan(price.shares[place(line)]),
        nodk_int: without,
        nodk_inty: own,
        nodk_price: '0.00',
        updk_price: coins,
        updk_int: withCoins,
        deduction_amount: isSpent ? deduction : 0,
        dz: deduction,
        dk: gix ? toYuan(each - toCents(integral)) : line.rmb,
        dj: coinsEach,
        da: coins,
        idx: place(group[0]),
        cix,
        gix,
        coupon: terms.coupons?.[line.key] ?? [],
      }
    }),
  )
}
