import type { Code, Flag } from '@rules/codes'
import { askPart } from '@/common/askService'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { user } from '@/common/user'
import type { LedgerEntry } from '@/common/wallet/useStatement'
import { signed } from '@/common/who'
import { figure } from './figure'

/** Reward money, and environmental gold. */
export type Wallet = 'fufei' | 'env'
/** All that can be paid out, coins too. */
export type Balance = Wallet | 'credit'

/** What a balance holds, by the wallet's name: `fufei_amount`, `env_cash` … */
export type CashList = Partial<
  Record<`${Wallet}_${'amount' | 'cash' | 'cash_residue_counter'}`, Code>
> & {
  record?: LedgerEntry[]
  /** of environmental gold: coins for a yuan, and what all of it is worth in coins */
  credit_to_cash?: Code
  exchange_credit?: Code
}

export interface PayoutRow {
  statustext: string
  note?: string
  addtime: string
  amount: Code
  /** 3: paid */
  status: Code
}

/** Coins that were turned into money, or are about to be. */
export interface CoinPayout {
  /** in yuan */
  amount: Code
  status: Code
  status_text: string
  addtime: string
  reviewtime: string
  usedcredit: Code
}

export interface ReviewList {
  data?: PayoutRow[]
  /** paid out in all */
  cash?: Code
  is_approving?: Flag
  yestoday_income?: Code
  new_income?: Code
  amount?: Code
}

async function askWallet<Data>(action: string, type: Wallet, page?: number) {
  if (!user.value) return undefined
  const request = { ...signed('username', 'auth'), type, ...(page && { page }) }
  return askPart<Data>(`envcash/${action}`, request)
}

export const askCashList = (type: Wallet, page?: number) =>
  askWallet<CashList>('cashlist', type, page)
export const askReviewList = (type: Wallet, page?: number) =>
  askWallet<ReviewList>('reviewlist', type, page)

/** What coins were turned into. */
export function askCoinPayouts() {
  const request = { ...signed('username', 'auth'), version: 3, merchant_id: 1 }
  return askPart<{ list?: CoinPayout[] }>('credit/exchangelist', request)
}

/** The payouts of any balance, the newest first. */
export async function askPayouts(
  balance: Balance,
): Promise<Pick<PayoutRow, 'amount' | 'status' | 'addtime'>[] | undefined> {
  if (balance === 'credit') {
    const found = await askCoinPayouts()
    return found && (found.list || [])
  }
  const found = await askReviewList(balance)
  return found && (found.data || [])
}

export const useCashList = (type: Wallet) => useOwnAnswer(() => askCashList(type))
export const useReviewList = (type: Wallet) => useOwnAnswer(() => askReviewList(type))

/** How many payouts are left this week, in words; an empty counter means any number. */
export function payoutsLeft(cash: CashList | undefined, type: Wallet): Code {
  const counter = cash?.[`${type}_cash_residue_counter`] ?? ''
  return cash && counter === '' ? '不限次' : figure(cash, Math.max(0, Number(counter)))
}
