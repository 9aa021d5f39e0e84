import { bookTiers } from '@rules/weights'
import { globalState } from '@/common/state'

/** The coins and hearts that a tier may bring; a coupon multiplies the coins. */
export function tierReward(text: string, times: number): { coins: number; hearts: number } {
  const { books = 0 } = bookTiers.find((tier) => tier.text === text) ?? {}
  const { books_base_credit: coin, books_base_heart: heart } = globalState.integral
  return { coins: Math.round(books * coin * times * 100) / 100, hearts: books * heart }
}
