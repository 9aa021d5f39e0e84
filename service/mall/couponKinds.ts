/** What a coupon takes off and where; its name is sent as the offer's id. */
export interface CouponKind {
  title: string
  note: string
  /** tenths of the price that are left, or yuan */
  price: number
  isRate?: true
  /** yuan from which an order takes it; none: any order */
  from?: number
  /** the only category, or the only goods that it is for */
  category?: { id: string; name: string }
  goods?: string
  /** how long it lasts once it is held */
  days: number
  /** everybody can claim it in the wallet, once */
  isOffered?: true
  /** there is another one each month */
  isMonthly?: true
  /** counts only after a first pickup */
  needsPickup?: true
}

const kitchen = { id: '12', name: '厨房餐具' }

export const couponKinds: Record<string, CouponKind> = {
  newcomer: {
    title: '新人满20减5元',
    note: '新人专享，全场满20元减5元',
    price: 5,
    from: 20,
    days: 15,
    isOffered: true,
  },
  kitchen: {
    title: '厨房餐具满30减6元',
    note: '厨房餐具满30元减6元',
    price: 6,
    from: 30,
    category: kitchen,
    days: 7,
    isOffered: true,
  },
  winter: {
    title: '暖冬满30打9折',
    note: '全场满30元打9折',
    price: 9,
    isRate: true,
    from: 30,
    days: 10,
    isOffered: true,
    needsPickup: true,
  },
  calendar: {
    title: '鹭鸟日历立减3元',
    note: '鹭鸟日历立减3元',
    price: 3,
    goods: '864',
    days: 30,
    isOffered: true,
  },
  reading: {
    title: '图书文具满40减8元',
    note: '图书文具满40元减8元',
    price: 8,
    from: 40,
    category: { id: '16', name: '图书文具' },
    days: 14,
    isOffered: true,
  },
  signIn: { title: '5元无门槛券', note: '签到盲盒，全场立减5元', price: 5, days: 15 },
  code: { title: '券码礼满30减8元', note: '全场满30元减8元', price: 8, from: 30, days: 30 },
  pickup: { title: '回收礼券立减3元', note: '再次回收后可用，立减3元', price: 3, days: 15 },
  birthday: { title: '生日满20减5元', note: '生日礼券，满20元减5元', price: 5, from: 20, days: 30 },
  member: {
    title: '会员全场8.5折',
    note: '会员全场8.5折，无门槛',
    price: 8.5,
    isRate: true,
    isMonthly: true,
    days: 31,
  },
}
