import type { findGoods } from './goods'

/** Goods that are cheaper for people who buy them together. */
export interface Activity {
  goods: Parameters<typeof findGoods>[0]
  /** in yuan */
  price: number
  /** how many people make a group */
  size: number
  /** after so many hours it ends, and begins anew; some never end */
  hours?: number
  /** it stands above the others, with its time or what is left of it */
  isLimited?: true
  showsStock?: true
  /** pieces in all, and those bought so far */
  stock: number
  joined: number
  option?: { name: string; values: string[] }
  /** how many steps a group waits for its people; a day when not given */
  steps?: number
}

export const activities: Record<string, Activity> = {
  318: {
    goods: 805,
    price: 15.8,
    size: 6,
    hours: 53.5,
    isLimited: true,
    stock: 600,
    joined: 382,
    option: { name: '颜色', values: ['藏青', '米白', '焦糖'] },
  },
  319: { goods: 852, price: 49.9, size: 3, hours: 1, isLimited: true, stock: 200, joined: 167 },
  320: {
    goods: 856,
    price: 42,
    size: 2,
    isLimited: true,
    showsStock: true,
    stock: 120,
    joined: 108,
    option: { name: '颜色', values: ['湖蓝', '草绿'] },
  },
  321: { goods: 854, price: 32, size: 3, hours: 121, isLimited: true, stock: 500, joined: 143 },
  322: { goods: 851, price: 9.9, size: 3, stock: 2000, joined: 1286 },
  323: { goods: 857, price: 8.8, size: 2, stock: 1500, joined: 947 },
  324: { goods: 855, price: 29.9, size: 5, stock: 300, joined: 96 },
  325: {
    goods: 853,
    price: 66,
    size: 4,
    stock: 240,
    joined: 71,
    option: { name: '尺码', values: ['S', 'M', 'L', 'XL'] },
  },
  // so many people don't come together in so short a time
  326: { goods: 864, price: 16.6, size: 30, stock: 900, joined: 214, steps: 8 },
}
