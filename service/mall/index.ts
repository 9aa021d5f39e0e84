import type { Area } from '../area'
import { drawings } from './drawings'
import { offers } from './offers'
import { orders, payments } from './orders'

export const mall: Area = {
  endpoints: { ...offers, ...orders },
  drawings,
  payments,
  tiles: { vertical: [{ aid: '2022', picture: 'home/mall.png', url: '/pages/mall/mall' }] },
}
