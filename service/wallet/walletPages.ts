/*
 * Answers the app's requests about a user's money: which apps are linked for payouts, what came
 * in, what was paid out, and the making or withdrawing of a payout. The handlers find the user
 * with `needUser`, and `walletOf` turns the request's type into a wallet name, whose entry in
 * `wallets` tells the balance field and the ledger asset. The rules of a payout lie in `payouts`
 * and `coins`; here their results are shaped into the fields of an answer.
 */
import { dayText, minuteText } from '../../rules/dates'
import { type Call, type Endpoints } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { payOutCoins } from './coins'
import { entriesOf } from '../ledger/entries'
import { needUser, type User } from '../ledger/users'
import {
  type Channel,
  decline,
  describePayout,
  inReview,
  leftThisWeek,
  payOut,
  payoutsOf,
  replaceOpen,
  wallets,
} from './payouts'

/**
 * Any type but `env` means `fufei`, also a missing one or `credit`, so `envcash/add` has to look
 * for `credit` itself.
 */
const walletOf = ({ text }: Call) => (text('type') === 'env' ? 'env' : 'fufei')
const channelOf = ({ text }: Call): Channel => (text('app') === 'wx' ? 'wx' : 'qln')
const size = 10

const balanceOf = (user: User, wallet: 'env' | 'fufei') => user[wallets[wallet].asset]

/** What environmental gold is worth in coins. */
const inCoins = ({ gold }: User) => ({
  credit_to_cash: 100,
  exchange_credit: Math.round(gold * 100),
})

/**
 * Sums of decimals pick up binary remainders: 0.1 + 0.2 gives 0.30000000000000004, which becomes
 * 30 hundredths and then 0.3.
 */
const round = (sum: number) => Math.round(sum * 100) / 100

/** Money that can be paid out: what there is, what came in, and where it went. */
export const walletPages: Endpoints = {
  'envcash/getapp'(call) {
    const { wxopenid, alipayid } = needUser(call)
    return {
      data: { wx: Number(Boolean(wxopenid)), ali: Number(Boolean(alipayid)), new_app: 'ali' },
    }
  },

  'envcash/cashlist'(call) {
    const user = needUser(call)
    const name = walletOf(call)
    const { asset, least } = wallets[name]
    // Reversed before it is cut into pages, so that the first page begins with the ledger's last
    // entry.
    const found = entriesOf(call, user)
      .filter((entry) => entry.asset === asset)
      .toReversed()
    return {
      data: {
        record: pageOf(found, call, size).map(({ reason, at, amount }) => ({
          reason,
          addtime: minuteText(at),
          amount,
        })),
        [`${name}_amount`]: balanceOf(user, name),
        [`${name}_cash`]: least,
        [`${name}_cash_residue_counter`]: leftThisWeek(call, user, name),
        ...(name === 'env' && inCoins(user)),
      },
    }
  },

  'envcash/reviewlist'(call) {
    const user = needUser(call)
    const name = walletOf(call)
    const payouts = payoutsOf(call.store, user, name)
    const paid = payouts.filter(({ state }) => state === 'paid')
    // An entry marked as returned is left out, so money that comes back doesn't count as income.
    const income = entriesOf(call, user).filter(
      ({ asset, amount, isReturned }) => asset === wallets[name].asset && amount > 0 && !isReturned,
    )
    const yesterday = dayText(new Date(call.now - 86_400_000))
    const gained = income.filter(({ at }) => dayText(new Date(at)) === yesterday)
    return {
      data: {
        data: pageOf(payouts, call, size).map(describePayout),
        cash: round(paid.reduce((sum, { amount }) => sum + amount, 0)),
        is_approving: Number(inReview(call, user, name)),
        yestoday_income: round(gained.reduce((sum, { amount }) => sum + amount, 0)),
        new_income: income.at(-1)?.amount ?? '',
        amount: balanceOf(user, name),
      },
    }
  },

  'envcash/add'(call) {
    const amount = Number(call.need('amount'))
    const user = needUser(call)
    const isInCoins = call.text('type') === 'credit'
    // Open payouts are dealt with before the new one is made, and under the same kind: `credit` is
    // none of the names that `walletOf` gives.
    replaceOpen(call, user, isInCoins ? 'credit' : walletOf(call))
    const payout = isInCoins
      ? payOutCoins(call, user, channelOf(call), amount)
      : payOut(call, user, walletOf(call), channelOf(call), amount)
    // Only a payout to `wx` carries this, since spreading `false` adds no field. The amount gets
    // two decimals: 5 becomes `amount=5.00`.
    const transfer = {
      package_info: `transfer=${payout.id}&amount=${payout.amount.toFixed(2)}`,
      mch_id: '1600000001',
      appid: 'wx5f2c7a10d9be3846',
    }
    return {
      message: '提交成功',
      data: { cashid: payout.id, ...(payout.app === 'wx' && transfer) },
    }
  },

  'envcash/cancelenv': (call) => ({
    data: { cashid: decline(call, needUser(call), call.need('cashid')).id },
  }),
}
