import type { Area } from '../area'
import { categoryList } from './categories'
import { drawings } from './drawings'
import { frontAdvertisements } from './front'
import { frontDrawings } from './frontDrawings'
import { stationDrawings, stationPages } from './stations'
import { couponWallet } from './coupons'
import { offers } from './offers'
import { orders, payments } from './orders'

export const mall: Area = {
  endpoints: { ...offers, ...categoryList, ...couponWallet, ...stationPages, ...orders },
  drawings: { ...drawings, ...frontDrawings, ...stationDrawings },
  advertisements: frontAdvertisements,
  payments,
  tiles: { vertical: [{ aid: '2022', picture: 'home/mall.png', url: '/pages/mall/mall' }] },
}
