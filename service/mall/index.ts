import type { Area } from '../area'
import { categoryList } from './categories'
import { drawings } from './drawings'
import { frontAdvertisements } from './front'
import { frontDrawings } from './frontDrawings'
import { stationDrawings, stationPages } from './stations'
import { couponWallet } from './coupons'
import { favouriteList } from './favourites'
import { groupDrawings } from './groupDrawings'
import { groupPages } from './groupPages'
import { offers } from './offers'
import { orders, payments, settleGroups } from './orders'

export const mall: Area = {
  endpoints: {
    ...offers,
    ...categoryList,
    ...couponWallet,
    ...stationPages,
    ...groupPages,
    ...favouriteList,
    ...orders,
  },
  drawings: { ...drawings, ...frontDrawings, ...groupDrawings, ...stationDrawings },
  advertisements: frontAdvertisements,
  payments,
  settle: settleGroups,
  tiles: { vertical: [{ aid: '2022', picture: 'home/mall.png', url: '/pages/mall/mall' }] },
}
