import type { Position } from '../../../rules/town'

interface Category {
  id: number
  name: string
  subject: string
  about: string
  /** the items with their usual price in yuan */
  items: Record<string, number>
}

/** What can be ordered for the home, in two groups. */
export const serviceGroups: { id: number; name: string; categories: Category[] }[] = [
  {
    id: 1,
    name: '保洁清洗',
    categories: [
      {
        id: 11,
        name: '日常保洁',
        subject: 'broom',
        about: '扫尘、擦地、整理',
        items: { 两小时保洁: 80, 三小时保洁: 115, 四小时保洁: 148 },
      },
      {
        id: 12,
        name: '深度保洁',
        subject: 'sponge',
        about: '厨卫去油除垢',
        items: { 厨房深度保洁: 199, 卫生间深度保洁: 169, 全屋深度保洁: 499 },
      },
      {
        id: 13,
        name: '家电清洗',
        subject: 'soap',
        about: '拆洗更干净',
        items: { 挂式空调清洗: 79, 柜式空调清洗: 99.5, 油烟机清洗: 139, 洗衣机清洗: 89 },
      },
    ],
  },
  {
    id: 2,
    name: '维修安装',
    categories: [
      {
        id: 21,
        name: '水电维修',
        subject: 'wrench',
        about: '漏水、跳闸、换灯',
        items: { 水龙头维修: 60, 马桶疏通: 88, 灯具更换: 55, 电路检修: 98 },
      },
      {
        id: 22,
        name: '家具安装',
        subject: 'hammer',
        about: '床、柜、桌椅',
        items: { 衣柜安装: 120, 床安装: 80, 桌椅安装: 50 },
      },
      {
        id: 23,
        name: '开锁换锁',
        subject: 'key',
        about: '实名登记，持证上门',
        items: { 开锁: 90, 更换锁芯: 150 },
      },
      {
        id: 24,
        name: '搬运服务',
        subject: 'delivery-truck',
        about: '小件搬家、家具搬动',
        items: { 单件家具搬运: 70, 小型搬家: 260 },
      },
    ],
  },
]

export const serviceItems = serviceGroups.flatMap(({ categories }) =>
  categories.flatMap((category) =>
    Object.entries(category.items).map(([name, price], index) => ({
      id: category.id * 100 + index + 1,
      category,
      name,
      price,
    })),
  ),
)

interface Merchant {
  id: number
  name: string
  /** where it lies from whoever asks, in kilometres to the east and to the north */
  from: [east: number, north: number]
  /** of the usual price, in percent */
  price: number
  mobile: string
}

/** Merchants lie around any position, so that everybody finds some. */
export const merchants: Merchant[] = [
  { id: 501, name: '洁家到家服务', from: [0.9, 0.7], price: 100, mobile: '13700000061' },
  { id: 502, name: '小张师傅便民店', from: [-2.1, 1.5], price: 90, mobile: '13700000062' },
  { id: 503, name: '安心管家', from: [3.4, -4.2], price: 118, mobile: '13700000063' },
  { id: 504, name: '邻里修缮社', from: [-6.5, -5.1], price: 95, mobile: '13700000064' },
  { id: 505, name: '百净清洗中心', from: [9.8, 6.3], price: 105, mobile: '13700000065' },
  { id: 506, name: '城北家政', from: [4.2, 17.5], price: 84, mobile: '13700000066' },
  { id: 507, name: '金桥到家', from: [21.4, 3.6], price: 80, mobile: '13700000067' },
]

export function distanceTo({ from: [east, north] }: Merchant): number {
  return Math.hypot(east, north)
}

/** A merchant's address, as far as a town without one has it. */
export function merchantPlace({ from }: Merchant, { latitude }: Position): string {
  const number = Math.round(Math.abs(from[0] * 40 + latitude)) + 1
  return `${from[1] > 0 ? '北' : '南'}环路${number}号`
}

export function quoteOf(merchant: Merchant, usual: number): number {
  return Math.round(usual * merchant.price) / 100
}
