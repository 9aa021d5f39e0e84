import { type Code, type Flag, isCode, type UnreadList } from '@rules/codes'
import { askListPart, askPart, type Options } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { type Entry, toEntry } from '@/common/useWish'
import { user } from '@/common/user'
import type { LedgerEntry } from '@/common/wallet/useStatement'
import { signed } from '@/common/who'
import { figure } from './figure'

/** Reward money, and environmental gold. */
export type Wallet = 'fufei' | 'env'
/** All that can be paid out, coins too. */
export type Balance = Wallet | 'credit'

/** What a balance holds, by the wallet's name: `fufei_amount`, `env_cash` … */
type CashList = Partial<Record<`${Wallet}_${'amount' | 'cash' | 'cash_residue_counter'}`, Code>> & {
  record?: UnreadList<LedgerEntry>
  /** of environmental gold: coins for a yuan, and what all of it is worth in coins */
  credit_to_cash?: Code
  exchange_credit?: Code
}

/** What every list tells of a payout. */
interface Payout {
  /** in yuan */
  amount: Code
  /** 0: it waits, 3: it was paid; else it has come back */
  status: Code
  addtime: string
}

export interface PayoutRow extends Payout {
  statustext: string
  note?: string
}

/** Coins that were turned into money, or are about to be. */
export interface CoinPayout extends Payout {
  status_text: string
  reviewtime: string
  usedcredit: Code
}

interface ReviewList {
  data?: UnreadList<PayoutRow>
  /** paid out in all */
  cash?: Code
  is_approving?: Flag
  yestoday_income?: Code
  new_income?: Code
  amount?: Code
}

async function askWallet<Data extends object>(
  action: string,
  type: Wallet,
  page?: number,
  options?: Options,
) {
  if (!user.value) return undefined
  const request = { ...signed('username', 'auth'), type }
  const endpoint = `envcash/${action}`
  if (page) return askListPart<Data>(endpoint, { ...request, page }, options)
  return askPart<Data>(endpoint, request, options)
}

export const askCashList = (type: Wallet, page?: number) =>
  askWallet<CashList>('cashlist', type, page)
export const askReviewList = (type: Wallet, page?: number) =>
  askWallet<ReviewList>('reviewlist', type, page)

/** What coins were turned into. */
export function askCoinPayouts(options?: Options) {
  const request = { ...signed('username', 'auth'), version: 3, merchant_id: 1 }
  return askPart<{ list?: UnreadList<CoinPayout> }>('credit/exchangelist', request, options)
}

/** The newest payouts of a balance, also once the page was left that asks. */
export async function askPayouts(balance: Balance): Promise<Payout[] | undefined> {
  const options = { anywhere: true }
  if (balance === 'credit') {
    const found = await askCoinPayouts(options)
    return found && readList(found.list)
  }
  const found = await askWallet<ReviewList>('reviewlist', balance, undefined, options)
  return found && readList(found.data)
}

/**
 * Names entries that have no numbers, the newest first: by their minute, and their place in it. A
 * payout that has come back is over.
 */
export function nameEntries(entries: { addtime: string; status?: Code }[]): Entry[] {
  const counts = new Map<string, number>()
  return entries.toReversed().map(({ addtime, status = 0 }) => {
    counts.set(addtime, (counts.get(addtime) ?? 0) + 1)
    return toEntry(`${addtime} ${counts.get(addtime)}`, !isCode(status, 0, 3))
  })
}

export const useCashList = (type: Wallet) => useOwnAnswer(() => askCashList(type))
export const useReviewList = (type: Wallet) => useOwnAnswer(() => askReviewList(type))

/** How many payouts are left this week, in words; an empty counter means any number. */
export function payoutsLeft(cash: CashList | undefined, type: Wallet): Code {
  const counter = cash?.[`${type}_cash_residue_counter`] ?? ''
  return cash && counter === '' ? '不限次' : figure(cash, Math.max(0, Number(counter)))
}
