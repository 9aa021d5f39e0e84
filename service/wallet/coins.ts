import { endOfDay, minuteText, timeText } from '../../rules/dates'
import { proveNumber, useProof } from '../account/smsCodes'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { people, person } from '../core/people'
import { ordersOf } from '../ledger/orders'
import { needUser, refuseTaken, type User } from '../ledger/users'
import { memberLevel } from '../membership/member'
import { memberLevels } from '../membership/table'
import { type Channel, describePayout, inReview, payOut, payoutsOf } from './payouts'

/** Coins for a yuan; on a birthday the member level may have a rate of its own. */
const usual = 100

/** How often the small amounts can be taken in all, by their yuan; the large ones always can. */
const limits: Record<string, number> = { 3: 2, 5: 2, 10: 3, 20: 150 }
const amounts = [0.5, 3, 5, 10, 20, 50, 100]

function isBirthday({ birthday }: User, now: number): boolean {
  const today = new Date(now)
  const [, month, day] = birthday.split('-').map(Number)
  return month === today.getMonth() + 1 && day === today.getDate()
}

/** The rate that counts today alone, if there is one. */
const birthdayRate = (call: Call, user: User) =>
  isBirthday(user, call.now) ? memberLevels[memberLevel(call, user) - 1].birthday.ratio : undefined

const rateOf = (call: Call, user: User) => birthdayRate(call, user) ?? usual

/** Whoever declines a payout has used it up all the same. */
const taken = (call: Call, user: User) =>
  payoutsOf(call.store, user, 'credit').filter(
    ({ state }) => state !== 'refused' && state !== 'lapsed',
  )

function leftOf(call: Call, user: User): Record<string, string> {
  const counts = Object.entries(limits).map(([yuan, limit]) => {
    const used = taken(call, user).filter(({ amount }) => amount === Number(yuan)).length
    return [yuan, String(Math.max(0, limit - used))]
  })
  return Object.fromEntries(counts)
}

const hasPickup = ({ store }: Call, { username }: User) =>
  ordersOf(store, username).some(({ earned }) => Boolean(earned))

/** Turns coins into one of the fixed amounts, for a user whose own number a code has just proved. */
export function payOutCoins(call: Call, user: User, app: Channel, amount: number) {
  if (!amounts.includes(amount)) throw new Refusal('请选择提现金额')
  const isFirst = taken(call, user).length === 0
  if (amount === 0.5 && !isFirst) throw new Refusal('0.5元只能用于首次提现')
  if (leftOf(call, user)[amount] === '0') throw new Refusal('这个金额的提现次数已经用完')
  if (!hasPickup(call, user)) throw new Refusal('完成一次有效回收后就能提现')
  if (!user.mobile) throw new Refusal('请先验证手机号')
  const coins = amount * rateOf(call, user)
  // a birthday's rate may have ended since the user saw it
  if (Number(call.text('usedcredit')) !== coins) throw new Refusal('兑换比例有变化，请重新提交')
  useProof(call, user, user.mobile)
  return payOut(call, user, 'credit', app, amount, coins)
}

export const coinPages: Endpoints = {
  'credit/exchangeindex'(call) {
    const user = needUser(call)
    return {
      data: {
        credit: user.credit,
        credit_to_cash: rateOf(call, user),
        is_first_record: Number(taken(call, user).length > 0),
        cash_counts: leftOf(call, user),
        has_record_in_review: Number(inReview(call, user, 'credit')),
        is_ban_member: 0,
        has_brandorder: hasPickup(call, user),
        expire_time: birthdayRate(call, user) ? timeText(endOfDay(call.now)) : '',
        list: people.slice(0, 8).map((name, place) => ({
          passport: person(name).passport,
          amount: amounts[1 + (place % 5)],
          addtime: minuteText(call.now - place * 1_500_000),
        })),
      },
    }
  },

  /** The payouts are shown to their owner alone; the personal centre asks for the reward money. */
  'credit/exchangelist'(call) {
    const user = needUser(call)
    const list = payoutsOf(call.store, user, 'credit').map((payout) => {
      const { status, statustext, addtime, amount } = describePayout(payout)
      const codes: Record<string, number> = { '0': 0, '3': 3 }
      return {
        amount,
        status: codes[status] ?? 2,
        status_text: statustext,
        addtime,
        reviewtime: addtime,
        usedcredit: payout.cost ?? 0,
      }
    })
    return { data: { fufei_amount: user.money, list } }
  },

  /** Proves a number for a payout; an account without one gets it. */
  'brand/sms_check'(call) {
    const user = needUser(call)
    const mobile = call.need('mobile').replace(/\s/g, '')
    if (user.mobile && user.mobile !== mobile) throw new Refusal('请使用账号绑定的手机号')
    refuseTaken(call, user, mobile)
    proveNumber(call, user)
    user.mobile ||= mobile
    return { message: '验证成功' }
  },
}
