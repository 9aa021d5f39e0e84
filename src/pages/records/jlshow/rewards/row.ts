/*
 * Builds the rows that ./kinds and ./rewards share, and the words for when a reward is paid.
 */
import type { Code } from '@rules/codes'
import { chosenGoods, isPaidOnSigning, type OrderDetail } from '@rules/orderRecord'
import type { RewardRow } from '@/components/pickup/reward-row/reward-row.vue'
import { coins } from '@/components/pickup/reward-row/rewards'
import { picture } from '@/platform/settings'

/** The rows whose condition holds. */
export function those(...rows: [isThere: unknown, row: RewardRow][]): RewardRow[] {
  return rows.filter(([isThere]) => isThere).map(([, row]) => row)
}

/**
 * Any truthy value counts as paid on signing, so the codes of an order can be passed as they are.
 */
export function timing(isOnSigning: unknown): string {
  return `${isOnSigning ? '签收后' : '运输中'}发放`
}

/** Coins for a kilogram. */
export function coinPrice(order: OrderDetail, price?: Code, badges: string[] = []): RewardRow {
  const aside = timing(isPaidOnSigning(order, 'coins'))
  return { ...coins(badges), value: price, unit: '个/KG', aside }
}

/**
 * Only the number at the start of the weight counts: '8KG' and '5-10KG' give 1 yuan, '10-20KG'
 * gives 1.5. A text that starts with no number gives NaN and so 1.5 too.
 */
export function alipayCharity({ weight }: OrderDetail): RewardRow {
  return {
    picture: picture('image/ali/yuyue/5270yuyue/wc_logo.png'),
    label: '支付宝公益项目捐款',
    value: Number.parseInt(String(weight)) < 10 ? '1' : '1.5',
    unit: '元',
    note: '可在【支付宝公益】中查看项目公示',
  }
}

/** What an old-for-new order brings. */
export function newThing(order: OrderDetail, note: string): RewardRow {
  const label = chosenGoods(order).mall_title ?? ''
  return { picture: order.renew_mall_thumb ?? '', label, note }
}
