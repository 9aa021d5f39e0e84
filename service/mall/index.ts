import type { Area } from '../area'
import { orders, payments } from './orders'

export const mall: Area = {
  endpoints: orders,
  payments,
  tiles: { vertical: [{ aid: '2022', picture: 'home/mall.png', url: '/pages/mall/mall' }] },
}
