import { type Endpoints, Refusal } from '../core/endpoint'
import { hasBirthdayGift, memberLevel } from '../account/userInfo'
import { giveCoins, needUser } from '../ledger/users'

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
    user.birthdayGiftYear = new Date(call.now).getFullYear()
    giveCoins(user, coins)
    user.benefits += coupons
    return { message: '领取成功' }
  },
}
