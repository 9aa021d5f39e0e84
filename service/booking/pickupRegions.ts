import { isBusyProvince, pickupPrices } from '../../rules/pickupPrices'
import { type Endpoints, forAnyone } from '../core/endpoint'

/** Whoever has no address is told the best prices. */
const bestProvince = '上海市'

export const pickupRegions: Endpoints = {
  /** how a region is served, and what a kilogram earns there */
  'citys/': forAnyone(({ text }) => {
    const province = text('province')
    const isBusy = isBusyProvince(province)
    const pricesOf = (type: 'clothes' | 'book') =>
      pickupPrices({ type, province: province || bestProvince })
    // the old-for-new form asks for books, and gets its courier also where only clothes are collected
    const prices = (text('type') === 'book' && pricesOf('book')) || pricesOf('clothes')
    const couriers = isBusy ? ['顺丰速运', '京东快递'] : ['京东快递', '德邦快递']
    return {
      data: {
        /** 1: couriers come in windows of two hours, 0: in half a day */
        status: Number(isBusy),
        express: prices ? couriers : [],
        express_status: Number(Boolean(prices)),
        welfare: prices ?? { lnb: 0, price: 0, heart: 0 },
      },
    }
  }),
}
