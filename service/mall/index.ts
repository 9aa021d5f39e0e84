/*
 * Joins the parts of the mall into the one area that the rest of the server uses: endpoints,
 * drawings, advertisements, payments and tiles. The endpoints and drawings are merged by their
 * paths, and of two equal paths the later one silently wins.
 */
import type { Area } from '../area'
import { buyNow } from './buyNow'
import { cartPages } from './cart'
import { categoryList } from './categories'
import { drawings } from './drawings'
import { frontAdvertisements } from './front'
import { frontDrawings } from './frontDrawings'
import { stationDrawings, stationPages } from './stations'
import { checkout } from './checkout'
import { couponWallet } from './coupons'
import { favouriteList } from './favourites'
import { gifts, settleGifts } from './gifts'
import { goodsPages } from './goodsPages'
import { groupDrawings } from './groupDrawings'
import { groupPages } from './groupPages'
import { offers } from './offers'
import { orderPages, sendOrders } from './orderPages'
import { orders } from './orders'
import { payments, settleGroups } from './payments'

export const mall: Area = {
  endpoints: {
    ...offers,
    ...categoryList,
    ...couponWallet,
    ...stationPages,
    ...groupPages,
    ...favouriteList,
    ...buyNow,
    ...goodsPages,
    ...cartPages,
    ...checkout,
    ...orders,
    ...orderPages,
    ...gifts,
  },
  drawings: { ...drawings, ...frontDrawings, ...groupDrawings, ...stationDrawings },
  advertisements: frontAdvertisements,
  payments,
  // The order matters: sendOrders picks lines of status 2 or 3, so it runs last and also sees
  // those whose group has just been completed.
  settle(call) {
    settleGroups(call)
    settleGifts(call)
    sendOrders(call)
  },
  tiles: {
    across: [{ aid: '2021', picture: 'home/group.png', url: '/pages/tgbuy/tgbuy' }],
    vertical: [{ aid: '2022', picture: 'home/mall.png', url: '/pages/mall/mall' }],
  },
}
