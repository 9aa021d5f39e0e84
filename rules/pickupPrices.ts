import { rewardSettings } from './rewardSettings'
import type { RegionalPrices } from './rewards'
import { kilogramsOfBook } from './weights'

/** What is collected, for whom, and where. */
interface Pickup {
  type: 'clothes' | 'book' | 'appliances'
  channel?: string
  province: string
}

/** Where books are collected, as addresses may write it. */
const bookProvinces = new Set(
  `上海市 上海 浙江省 江苏省 安徽省 广东省 河北省 北京市 北京 天津市 四川省 重庆市 重庆 天津 湖北省
  山东省 湖南省 福建省 江西省 山西省 陕西省 辽宁省 吉林省 黑龙江省 河南省 海南省 贵州省 云南省`.split(
    /\s+/,
  ),
)

const startsWith = (province: string, names: string[]) =>
  names.some((name) => province.startsWith(name))

/** Whether many couriers are out there: they come in windows of two hours, and cash pays more. */
export const isBusyProvince = (province: string) =>
  startsWith(province, ['北京', '上海', '天津', '重庆', '广东', '浙江', '江苏'])

/** The yuan that a brand pays for a kilogram on its own channel, wherever that is. */
export const brandPrices = new Map([['brand', 1.2]])

const settings = rewardSettings
const forBooks = (perBook: number) => Number((perBook / kilogramsOfBook).toFixed(2))

/** What a pickup earns for a kilogram; nothing where it isn't collected. */
export function pickupPrices(pickup: Pickup): Required<RegionalPrices> | undefined {
  const { type, channel = '', province } = pickup
  if (type === 'book') {
    const [lnb, heart] = [settings.books_base_credit, settings.books_base_heart].map(forBooks)
    return bookProvinces.has(province) ? { lnb, price: 0.5, heart } : undefined
  }
  if (startsWith(province, ['西藏', '台湾', '香港', '澳门'])) return undefined
  // an appliance has a price of its own
  if (type === 'appliances') return { lnb: 0, price: 0, heart: 0 }
  const price = isBusyProvince(province) ? 0.6 : settings.award_price
  return {
    lnb: settings.clothes_base_credit,
    price: brandPrices.get(channel) ?? price,
    heart: settings.clothes_base_heart,
  }
}
