import { memberGrade } from '../../rules/userInfo'
import { findGoods, type Goods } from '../mall/goods'

/** A member level, from V1 to V6, with all that it brings. */
interface Level {
  vip: number
  name: string
  /** the growth values at which it begins and ends */
  min: number
  max: number
  colour: string
  /** goods for coins: tenths of their price, and how often in a month */
  discount: number | ''
  vouchers: number
  /** more chances in the daily lottery */
  odds: number
  /** on the birthday: coins, coins for a yuan where that day has a rate of its own, and coupons for the mall */
  birthday: { coins: number; ratio?: number; coupons: number }
  /** what comes once for enough clothes, in kilograms within so many days */
  gift?: { goods: Goods; weight: number; days: number }
}

const row = (
  vip: number,
  min: number,
  max: number,
  colour: string,
  discount: number | '',
  vouchers: number,
  odds: number,
  [coins, ratio, coupons]: [number, number | undefined, number],
  gift?: Level['gift'],
): Level => ({
  vip,
  name: memberGrade(vip).title,
  min,
  max,
  colour,
  discount,
  vouchers,
  odds,
  birthday: { coins, ratio, coupons },
  gift,
})

/** The one table of levels: the mall, the sign-in and the wallet read it too. */
export const memberLevels: Level[] = [
  row(1, 0, 299, '#6d7685', '', 0, 0, [50, undefined, 0]),
  row(2, 300, 599, '#5b7ea6', '', 0, 1, [100, undefined, 1]),
  row(3, 600, 1499, '#a97a2f', 9, 2, 2, [200, 90, 1], {
    goods: findGoods(7201),
    weight: 10,
    days: 90,
  }),
  row(4, 1500, 2999, '#7d6a9c', 9, 3, 3, [300, 90, 2], {
    goods: findGoods(7202),
    weight: 30,
    days: 90,
  }),
  row(5, 3000, 5999, '#3f6f63', 8.5, 4, 5, [500, 80, 2], {
    goods: findGoods(7203),
    weight: 60,
    days: 180,
  }),
  row(6, 6000, 99_999, '#33343d', 8, 6, 8, [800, 80, 3], {
    goods: findGoods(7204),
    weight: 200,
    days: 180,
  }),
]

interface Benefit {
  itemid: string
  type: string
  name: string
  /** a few words for the tile, the explanation, and the rules as HTML */
  introduce: string
  content: string
  rule: string
  /** below the picture base */
  icon: string
  /** the level from which it belongs to a user */
  from: number
}

const benefit = (
  itemid: string,
  type: string,
  name: string,
  from: number,
  introduce: string,
  content: string,
  rule: string,
): Benefit => ({
  itemid,
  type,
  name,
  from,
  introduce,
  content,
  rule: `<p>${rule}</p>`,
  icon: `members/${type}`,
})

/** What members can use, in the order of their display. */
export const memberBenefits: Benefit[] = [
  benefit(
    '1',
    'birthday',
    '生日礼',
    1,
    '生日当天可领',
    '生日当天送鹭鸟币和商城优惠券，等级越高送得越多。',
    '每年一次，仅限生日当天领取。请先在个人资料里填好生日。',
  ),
  benefit(
    '2',
    'cash',
    '鹭鸟币提现',
    1,
    '鹭鸟币换成现金',
    '攒下的鹭鸟币可以按比例换成现金，提到支付宝或微信。',
    '生日当天，等级越高，兑换同样金额需要的鹭鸟币越少。',
  ),
  benefit(
    '3',
    'gift',
    '专属礼品',
    3,
    '回收达标免费领',
    '在规定天数内回收达到重量，就能免费领取当前等级的礼品。',
    '每个等级限领一次，礼品七天内发货，请填写完整的收货信息。',
  ),
  benefit(
    '4',
    'zero',
    '0元抽奖',
    1,
    '每天有好礼',
    '每天参加抽奖，有机会0元得到实物礼品。',
    '每天开奖一次，中奖后请及时填写收货地址。',
  ),
  benefit(
    '5',
    'highworth',
    '高价值抽奖',
    2,
    '中奖概率提升',
    '每月送中奖概率卡，抽奖时概率更高。',
    '概率卡当月有效，不累积到下个月。',
  ),
  benefit(
    '6',
    'coupon',
    '商城优惠券',
    2,
    '每月可领',
    '每月送一张鹭鸟优品的优惠券，买东西更省钱。',
    '领取后在卡包里查看，过期作废。',
  ),
  benefit(
    '7',
    'medal',
    '会员勋章',
    2,
    '点亮专属勋章',
    '升到V2，就点亮会员勋章。',
    '勋章随等级变化，降到V1后不再点亮。',
  ),
  benefit(
    '8',
    'goods',
    '专属商品',
    3,
    '会员才能换',
    '用鹭鸟币兑换会员专属商品，还有折扣。',
    '折扣次数每月更新，用完后按原价兑换。',
  ),
  benefit(
    '9',
    'cashreview',
    '提现免审核',
    5,
    '到账更快',
    '提现到支付宝不用等审核，提交后直接打款。',
    '提现到微信时，由您自己在微信里确认收款。',
  ),
]
