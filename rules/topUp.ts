/** Eighty coins are worth a yuan; they count in steps of eight, each worth a tenth. */
const coinsOfStep = 8

/** What coins take off a price: the coins used, and what is left to pay in yuan, at least a tenth. */
export function deduct(balance: number, price: number): { coins: number; cash: string } {
  const tenths = Math.round(price * 10)
  const steps = Math.max(0, Math.min(Math.floor(balance / coinsOfStep), tenths - 1))
  return { coins: steps * coinsOfStep, cash: ((tenths - steps) / 10).toFixed(1) }
}

/** What coins are worth in yuan, for the line below the button. */
export function coinValue(coins: number): string {
  return (Math.floor(coins / coinsOfStep) / 10).toFixed(1)
}

/** The mobile credit that is sold, by its yuan. */
export const credits = [
  { itemid: '811', yuan: 30, title: '全国移动联通电信三网通用30元话费直充' },
  { itemid: '812', yuan: 50, title: '全国移动联通电信三网通用50元话费直充' },
  { itemid: '813', yuan: 100, title: '全国移动联通电信三网通用100元话费直充' },
]

/** The goods under which memberships of a video service are sold. */
export const videoGoods = '1181'

/** Allowed third digits by the second one. */
const prefixes: Record<string, string> = {
  3: '0123456789',
  4: '1456789',
  5: '012356789',
  6: '2567',
  7: '01235678',
  8: '0123456789',
  9: '13589',
}

/** Whether credit can be sent to a number; a video account takes fewer that begin with 19. */
export function isTopUpNumber(text: string, isVideo = false): boolean {
  if (!/^1\d{10}$/.test(text)) return false
  const allowed = isVideo && text[1] === '9' ? '189' : (prefixes[text[1]] ?? '')
  return allowed.includes(text[2])
}

/** The same for the credit that the mall sells among its goods, which reaches fewer networks. */
export function isMallTopUpNumber(text: string): boolean {
  return /^1(3\d|4[579]|5[0-35-9]|6[2567]|7[0135-8]|8\d|9[189])\d{8}$/.test(text)
}
