import { globalState } from '@/common/state'

/** The numbers of books that the two-step booking offers, with those that its estimate counts. */
export const tiers = [
  { text: '5-15本', books: 15 },
  { text: '15-30本', books: 30 },
  { text: '30本以上', books: 40 },
]

/** The coins and hearts that a tier may bring; a coupon multiplies the coins. */
export function tierReward(text: string, times: number): { coins: number; hearts: number } {
  const { books = 0 } = tiers.find((tier) => tier.text === text) ?? {}
  const { books_base_credit: coin, books_base_heart: heart } = globalState.integral
  return { coins: Math.round(books * coin * times * 100) / 100, hearts: books * heart }
}
