import { isOn } from '@rules/codes'
import { charities, firstOrderCoins, type RegionalPrices } from '@rules/rewards'
import { globalState } from '@/common/state'
import type { RewardRow } from '@/components/pickup/reward-row/reward-row.vue'
import { coins, donation, doubled, firstOrder } from '@/components/pickup/reward-row/rewards'
import { picture } from '@/platform/settings'

/** The thing that an old-for-new order brings. */
export interface Renewal {
  picture: string
  equity: string
  /** "1": it comes free once the pickup weighs enough */
  is_free: string | number
  mid: string | number
}

/** What the estimate of an order rests on. */
export interface BookedOrder {
  id: string
  /** the kind of reward; empty for a booking without a choice */
  yyType: string
  /** the weight band, such as "5-10KG" or "50KG以上" */
  scale: string
  /** whether nothing can change any more what a kilogram earns */
  isPriced: boolean
  /** the pet food of a donation, and its grams for a kilogram of clothes */
  zlType: string
  zlWeight: number
  /** whether coins count double, and whether it is the user's first order */
  doubleShow: boolean
  first_order: boolean
  qyPrice: RegionalPrices
  /** the yuan for a kilogram that a branded campaign pays, in place of the region's */
  brand_setting?: string | number
  renew?: Renewal
  /** whether the new thing waits in the card pack */
  special_status: boolean
}

type Price = string | number | undefined

/** A price or an amount without the tail of binary fractions, which also let halves fall short. */
const hundredths = (amount: number) => Math.round((amount + 1e-9) * 100) / 100

/** What the weight band brings at a price for a kilogram: "50~100". Without a price there is none. */
function total({ scale }: BookedOrder, price: Price, more = 0): string {
  if (!Number(price)) return ''
  const kilograms = scale.match(/\d+/g) ?? []
  return kilograms.map((weight) => hundredths(Number(weight) * Number(price) + more)).join('~')
}

/** A figure with its unit and, on the right, what a kilogram brings; neither without a price. */
function figures(value: string, price: Price, unit: string): RewardRow {
  return value ? { value, unit, aside: `${hundredths(Number(price))}${unit}/KG` } : {}
}

/** What the user earns, as soon as the price is known. */
function earned(order: BookedOrder, price: Price, more = 0): string {
  return order.isPriced ? total(order, price, more) : ''
}

/** The yuan that an order in cash may bring. */
export function cashTotal(order: BookedOrder): string {
  return earned(order, cashPrice(order))
}

const cashPrice = ({ brand_setting, qyPrice }: BookedOrder) => brand_setting || qyPrice.price

function inCoins(order: BookedOrder, price: Price, isFirst: boolean): RewardRow {
  const { doubleShow } = order
  const paid = Number(price) * (doubleShow ? 2 : 1)
  return {
    ...coins([...(doubleShow ? [doubled] : []), ...(isFirst ? [firstOrder] : [])]),
    ...figures(earned(order, paid, isFirst ? firstOrderCoins : 0), paid, '个'),
    note: '可提现、购物、做公益',
  }
}

function donated(kind: 'fixed_crowd' | 'fixed_sell' | 'fixed_axzl') {
  return (order: BookedOrder): RewardRow => {
    const value = total(order, order.qyPrice.heart)
    return { ...donation(kind), ...(value && { value, unit: '个' }) }
  }
}

function strayAnimals(order: BookedOrder): RewardRow {
  const { zlType, zlWeight } = order
  const isFood = ['猫粮', '狗粮', '猫砂'].includes(zlType)
  return {
    ...donation('fixed_animal'),
    ...(isFood
      ? { label: `捐赠${zlType}`, value: total(order, zlWeight), unit: 'g' }
      : { label: `助力${zlType}` }),
  }
}

function newThing({ id, renew, special_status }: BookedOrder): RewardRow | undefined {
  if (!renew) return undefined
  const goods = { itemid: String(renew.mid), yuyueid: id, type: 'renewstatus' }
  return {
    picture: renew.picture,
    value: renew.equity,
    note: isOn(renew.is_free) ? '【0元换新】重量达标后可得' : '【鹭鸟优品换新】预约成功后可领取',
    link: special_status
      ? { route: '/pages/drawlist/drawlist', query: { index: '1' } }
      : { route: '/pages/acgood/acgood', query: goods },
  }
}

const kinds: Record<string, (order: BookedOrder) => RewardRow | undefined> = {
  fixed_credit: (order) => inCoins(order, order.qyPrice.lnb, order.first_order),
  fixed_fufei: (order) => ({
    picture: picture('image/ali/jilu/moneyIcon_ff.png'),
    label: '现金',
    ...figures(cashTotal(order), cashPrice(order), '元'),
    note: '0门槛提现',
  }),
  fixed_crowd: donated('fixed_crowd'),
  fixed_sell: donated('fixed_sell'),
  fixed_axzl: donated('fixed_axzl'),
  fixed_animal: strayAnimals,
  fixed_renew: newThing,
  fixed_star: () => ({
    picture: picture('image/ali/star/new/cooperate_zs.png'),
    label: 'zor专属',
    value: '公益证书',
    note: '【开始运输后】在我的--成就--证书称号中查看',
  }),
  '': (order) => inCoins(order, globalState.integral.clothes_base_credit, false),
}

const goodDeeds = new Set<string>([...charities.map(({ kind }) => kind), 'fixed_star'])
const earnings = new Set(['fixed_credit', 'fixed_fufei', 'fixed_renew', ''])

/** Thanks for what the order is good for; `isPuzzle`: it was booked for the puzzle. */
export function thanks(yyType: string, isPuzzle: boolean): string {
  if (isPuzzle || goodDeeds.has(yyType)) return '感谢选择青鹭鸟一起做好事！'
  return earnings.has(yyType) ? '感谢选择青鹭鸟一起助力环保回收！' : ''
}

/** What an order will earn or give; nothing for the kinds that this page doesn't know. */
export function reward(order: BookedOrder): RewardRow | undefined {
  return Object.hasOwn(kinds, order.yyType) ? kinds[order.yyType](order) : undefined
}

export function forestEnergy(order: BookedOrder): RewardRow {
  return {
    picture: picture('image/ali/index/nl3.png'),
    label: '能量',
    value: total(order, globalState.integral.clothes_base_energy),
    unit: 'g',
    note: '【 开始运输后 】在蚂蚁森林领取',
    aside: '158g/KG',
  }
}
