import type { Area } from '../area'
import { cartPages } from './cart'
import { categoryList } from './categories'
import { drawings } from './drawings'
import { frontAdvertisements } from './front'
import { frontDrawings } from './frontDrawings'
import { stationDrawings, stationPages } from './stations'
import { checkout } from './checkout'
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
    ...cartPages,
    ...checkout,
    ...orders,
  },
  drawings: { ...drawings, ...frontDrawings, ...groupDrawings, ...stationDrawings },
  advertisements: frontAdvertisements,
  payments,
  settle: settleGroups,
  tiles: {
    across: [{ aid: '2021', picture: 'home/group.png', url: '/pages/tgbuy/tgbuy' }],
    vertical: [{ aid: '2022', picture: 'home/mall.png', url: '/pages/mall/mall' }],
  },
}
