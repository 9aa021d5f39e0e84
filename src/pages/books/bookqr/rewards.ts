/*
 * Turns what a booking handed to the next page into the row that tells its reward. An appliance
 * goes before the yyType cases, and whatever matches none of these is shown as coins.
 */
import type { RewardRow } from '@/components/pickup/reward-row/reward-row.vue'
import { coins } from '@/components/pickup/reward-row/rewards'
import type { Query } from '@/platform/pages'
import { picture } from '@/platform/settings'
import type { Appliance } from './bookqr'

const cash = { picture: picture('image/ali/jilu/moneyIcon_ff.png'), unit: '元' }

/** What the booking may bring, by the values that its form has handed over. */
export function reward(query: Partial<Query>, appliance?: Partial<Appliance>): RewardRow {
  if (appliance) {
    return { ...cash, label: '现金', value: appliance.price, note: '线下当面结算' }
  }
  if (query.yyType === 'fixed_star') {
    return {
      picture: picture('image/ali/star/new/cooperate_zs.png'),
      label: 'zor专属',
      value: '公益证书',
      note: '【开始运输后】在我的--成就--证书称号中查看',
    }
  }
  if (query.yyType === 'fixed_fufei') {
    // '5-30本' has a hyphen and so an upper end; '30本以上' has none and reads 现金至少. A missing scale
    // counts as open-ended too.
    const isOpenEnded = !query.scale?.includes('-')
    return {
      ...cash,
      label: isOpenEnded ? '现金至少' : '现金',
      value: 5,
      note: '0门槛提现',
      aside: '0.5元/KG',
    }
  }
  // Without coins in the query, value and unit stay empty together, so 个 doesn't stand alone.
  return {
    ...coins([]),
    value: query.coins && `约${query.coins}`,
    unit: query.coins && '个',
    note: '可提现、购物、做公益',
  }
}

export const energy: RewardRow = {
  picture: picture('image/ali/index/nl3.png'),
  label: '能量',
  value: 560,
  unit: 'g',
  note: '【订单签收后】在蚂蚁森林领取',
  aside: '560g/单',
}
