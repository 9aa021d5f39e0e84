import { rewardSettings } from '../../rules/rewardSettings'
import { type Endpoints, forAnyone } from '../core/endpoint'

/** How a region is served, and what a kilogram of clothes earns there. */
export interface PickupRegion {
  /** 1: couriers come in windows of two hours, 0: in half a day */
  status: number
  /** the couriers; none comes where there are none */
  express: string[]
  /** coins, yuan and hearts */
  welfare: { lnb: number; price: number; heart: number }
}

const { clothes_base_credit: lnb, clothes_base_heart: heart } = rewardSettings

/** By the beginning of the province's name; the first entry that fits counts. */
const served: [provinces: string[], region: PickupRegion][] = [
  [
    ['西藏', '台湾', '香港', '澳门'],
    { status: 0, express: [], welfare: { lnb: 0, price: 0, heart: 0 } },
  ],
  [
    ['北京', '上海', '天津', '重庆', '广东', '浙江', '江苏'],
    { status: 1, express: ['顺丰速运', '京东快递'], welfare: { lnb, price: 0.6, heart } },
  ],
]

/** Everywhere else. */
const elsewhere: PickupRegion = {
  status: 0,
  express: ['京东快递', '德邦快递'],
  welfare: { lnb, price: rewardSettings.award_price, heart },
}

export function pickupRegion(province: string): PickupRegion {
  const found = served.find(([names]) => names.some((name) => province.startsWith(name)))
  return found?.[1] ?? elsewhere
}

export const pickupRegions: Endpoints = {
  'citys/': forAnyone(({ text }) => {
    // without an address the best prices are told
    const region = text('province')
      ? pickupRegion(text('province'))
      : { ...elsewhere, welfare: served[1][1].welfare }
    return { data: { ...region, express_status: Number(region.express.length > 0) } }
  }),
}
