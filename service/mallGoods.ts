import type { Call } from './endpoint'

/** Goods that coins can buy: in coins alone, or in yuan that coins take something off. */
export function coinGoods({ settings }: Call) {
  return goods.map(([itemid, title, picture, price, yuan]) => ({
    itemid,
    title,
    thumb: `${settings.pictureBase}/mall/${picture}.png`,
    mode: '0',
    fee_status: yuan ? '1' : '0',
    paytype: yuan ? '3' : '1',
    price,
    ...(yuan && pricesInYuan(price, yuan)),
  }))
}

/** A hundred coins take one yuan off. */
function pricesInYuan(coins: number, yuan: number) {
  const less = (coins / 100).toFixed(2)
  const rest = (yuan - coins / 100).toFixed(2)
  return {
    integral: yuan.toFixed(2),
    user_after_deduction_rmb: rest,
    most_deduction_rmb: rest,
    user_credit_deduction: less,
    credit_rmb_deduction: less,
  }
}

const goods: [itemid: string, title: string, picture: string, coins: number, yuan?: number][] = [
  ['811', '再生棉帆布袋 日常通勤大容量', 'bag', 300],
  ['812', '竹纤维洗碗布 5条装', 'cloth', 180],
  ['813', '316不锈钢保温杯 450ml', 'cup', 500, 39.9],
  ['814', '晴雨两用折叠伞', 'umbrella', 980],
  ['815', '加绒保暖手套 三双装', 'gloves', 260],
  ['816', '不锈钢厨房刀具 三件套', 'knife', 800, 45],
  ['817', '儿童防晒帽 可折叠大帽檐', 'hat', 420],
]
