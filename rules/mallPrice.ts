/** One line of an order in the mall, for all its pieces. Money is in cents. */
export interface OrderLine {
  money: number
  /** so many coins take so much off, all of it or nothing */
  coins: number
  off: number
  /** whether the chosen coupon counts for it */
  hasCoupon?: boolean
}

export interface OrderTerms {
  /** in cents */
  postage: number
  /** the buyer's coins, and whether they may be spent */
  balance: number
  usesCoins: boolean
  /** `price` is what is left, in tenths, or else taken off, in yuan */
  coupon?: { isRate: boolean; price: number }
}

export interface OrderPrice {
  /** what the coupon takes off, also line by line */
  coupon: number
  shares: number[]
  /** which lines the coins would make cheaper, so many coins by so much */
  covered: boolean[]
  coins: number
  off: number
  /** whether the buyer can choose that: coins never pay for everything */
  canUseCoins: boolean
  /** what the order costs in the end: coins, and cents with the postage */
  spentCoins: number
  total: number
}

/** What an order costs, worked out afresh from all that counts for it. */
export function priceOrder(lines: OrderLine[], terms: OrderTerms): OrderPrice {
  const { postage, balance, usesCoins } = terms
  const shares = shareCoupon(lines, terms.coupon)
  const coupon = sum(shares)
  const covered = coverLines(lines, balance, terms.coupon && shares)
  const coins = sum(lines.map((line, index) => (covered[index] ? line.coins : 0)))
  const off = sum(lines.map((line, index) => (covered[index] ? line.off : 0)))
  const due = postage + sum(lines.map(({ money }) => money)) - coupon
  const canUseCoins = off > 0 && due - off > 0
  const isSpent = canUseCoins && usesCoins
  return {
    coupon,
    shares,
    covered,
    coins,
    off,
    canUseCoins,
    spentCoins: isSpent ? coins : 0,
    total: isSpent ? due - off : due,
  }
}

/** A coupon takes off what its lines cost at most; the last line gets what rounding has left. */
function shareCoupon(lines: OrderLine[], coupon: OrderTerms['coupon']): number[] {
  const fits = ({ money, hasCoupon }: OrderLine) => Boolean(hasCoupon && money > 0)
  const base = sum(lines.filter(fits).map(({ money }) => money))
  if (!coupon || !base) return lines.map(() => 0)
  const { isRate, price } = coupon
  const whole = Math.min(base, Math.round(isRate ? (base * (10 - price)) / 10 : price * 100))
  const last = lines.findLastIndex(fits)
  let rest = whole
  return lines.map((line, index) => {
    if (!fits(line)) return 0
    const share = Math.round((whole * Math.round((line.money / base) * 100)) / 100)
    const own = index === last ? rest : Math.min(rest, share)
    rest -= own
    return own
  })
}

/**
 * Coins go to the lines that take most of them, as long as there are enough. Where a coupon takes
 * its `shares`, something of the line is left to pay.
 */
function coverLines(lines: OrderLine[], balance: number, shares?: number[]): boolean[] {
  const covered = lines.map(() => false)
  const order = lines.map((_, index) => index).sort((a, b) => lines[b].coins - lines[a].coins)
  let left = balance
  for (const index of order) {
    const { money, coins, off } = lines[index]
    if (coins > left || (shares && money - shares[index] <= off)) continue
    left -= coins
    covered[index] = true
  }
  return covered
}

function sum(amounts: number[]): number {
  return amounts.reduce((total, amount) => total + amount, 0)
}

/** Cents as yuan with two decimals, and yuan in any form as cents. */
export const toYuan = (cents: number) => (cents / 100).toFixed(2)
export const toCents = (yuan: number | string = 0) => Math.round(Number(yuan) * 100) || 0

/** A number with two decimals at least, as an order's signature wants it: "100.00", "1.50", "1.234". */
export function twoPlaces(amount: number | string): string {
  const [whole, decimals = ''] = String(amount).split('.')
  return `${whole}.${decimals.padEnd(2, '0')}`
}
