import type { Call } from '../core/endpoint'

interface Goods {
  itemid: string
  title: string
  picture: string
  /** the price in coins; in yuan they only take something off */
  coins?: number
  /** the price in coins with the user's discount */
  discounted?: number
  yuan?: number
  /** yuan that the user's coupon takes off */
  coupon?: number
  hasVariants?: boolean
}

/** Goods that coins can buy: in coins alone, or in yuan that coins or a coupon take something off. */
export function coinGoods({ settings, text }: Call) {
  const isGuest = !text('username')
  return goods.map(({ itemid, title, picture, coins = 0, yuan, ...rest }) => ({
    itemid,
    title,
    thumb: `${settings.pictureBase}/mall/${picture}.png`,
    mode: rest.hasVariants ? '3' : '0',
    fee_status: yuan ? '1' : '0',
    paytype: yuan ? (coins ? '3' : '2') : '1',
    price: coins,
    ...(rest.discounted && !isGuest && { points_discount_price: rest.discounted }),
    ...(yuan && pricesInYuan(yuan, coins, isGuest ? 0 : rest.coupon)),
  }))
}

/** A hundred coins take one yuan off. */
function pricesInYuan(yuan: number, coins: number, coupon = 0) {
  const less = (coins / 100).toFixed(2)
  return {
    integral: yuan.toFixed(2),
    user_after_deduction_rmb: (yuan - coins / 100 - coupon).toFixed(2),
    most_deduction_rmb: (yuan - coins / 100).toFixed(2),
    user_credit_deduction: less,
    credit_rmb_deduction: less,
    ...(coupon && { user_coupon_deduction: coupon.toFixed(2) }),
  }
}

const goods: Goods[] = [
  { itemid: '811', title: '再生棉帆布袋 日常通勤大容量', picture: 'bag', coins: 300 },
  { itemid: '812', title: '竹纤维洗碗布 5条装', picture: 'cloth', coins: 180, discounted: 150 },
  {
    itemid: '813',
    title: '316不锈钢保温杯 450ml',
    picture: 'cup',
    coins: 500,
    yuan: 39.9,
    hasVariants: true,
  },
  { itemid: '814', title: '晴雨两用折叠伞', picture: 'umbrella', coins: 980 },
  { itemid: '815', title: '加绒保暖手套 三双装', picture: 'gloves', coins: 260 },
  { itemid: '816', title: '不锈钢厨房刀具 三件套', picture: 'knife', yuan: 45, coupon: 5 },
  { itemid: '817', title: '儿童防晒帽 可折叠大帽檐', picture: 'hat', coins: 420 },
]
