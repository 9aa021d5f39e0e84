/*
 * Answers three membership endpoints from a small table of its own, whose rows stand in the order
 * of the levels, V1 first. The birthday claim marks the user with the current year, and celebrate
 * clears that mark for one sample account when the day changes.
 */
import { dayText } from '../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { rareUser } from '../ledger/rareOrders'
import { hasBirthdayGift, memberLevel } from './member'
import { give } from '../ledger/entries'
import { needUser, users } from '../ledger/users'

/** By member level: tenths of a price, and what comes on a birthday. */
const table = [
  { discount: '', coins: 50, ratio: 100, coupons: 0 },
  { discount: '', coins: 100, ratio: 100, coupons: 1 },
  { discount: 9, coins: 200, ratio: 90, coupons: 1 },
  { discount: 9, coins: 300, ratio: 90, coupons: 2 },
  { discount: 9, coins: 500, ratio: 80, coupons: 2 },
  { discount: 9, coins: 800, ratio: 80, coupons: 3 },
]

export const levels: Endpoints = {
  'membervip/vipinterest_new'(call) {
    const vip = call.text('username') ? memberLevel(needUser(call)) : 1
    return { data: { vip, points_discount: table.map(({ discount }) => ({ discount })) } }
  },

  'membervip/viplist': () => ({
    data: table.map(({ coins, ratio, coupons }) => {
      // The ratio is listed at each level here, also where it is 100. The fourth row gives four
      // lines: 300, 90 and two coupons.
      const lines = [
        { name: '鹭鸟币奖励', content: coins },
        { name: '提现比率', content: ratio },
        ...Array.from({ length: coupons }, () => ({ name: '满减优惠券', content: '满20减5' })),
      ]
      return { interest: [{ type: 'birthday', lines }] }
    }),
  }),

  'membervip/getinterest'(call) {
    const user = needUser(call)
    if (call.text('type') !== 'birthday' || !hasBirthdayGift(user, call.now)) {
      throw new Refusal('现在没有可以领取的礼物')
    }
    const { coins, coupons } = table[memberLevel(user) - 1]
    // Once the year is noted, hasBirthdayGift answers false until the next birthday.
    user.birthdayGiftYear = new Date(call.now).getFullYear()
    give(call, user, 'coins', coins, '生日礼物')
    // Coupons are added to a number on the user: the sixth row raises it by 3, the first by 0.
    user.benefits += coupons
    return { message: '领取成功' }
  },
}

/** One sample account has its birthday today, whatever the day. */
export function celebrate({ store, now }: Call): void {
  const user = users(store).find(({ username }) => username === rareUser)
  const birthday = `1990${dayText(new Date(now)).slice(4)}`
  if (user && user.birthday !== birthday) Object.assign(user, { birthday, birthdayGiftYear: 0 })
}
