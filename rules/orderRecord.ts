import type { Code, UnreadList } from './codes'
import { orderStatus, statusTexts } from './orders'

/**
 * A pickup order as the service lists it. Fields that only some orders have are missing from the
 * others, or empty.
 */
export interface OrderRecord {
  /** the order number */
  id: Code
  /** the key of the app or partner through which it was booked, and a picture for unknown ones */
  appkey: string
  platformicon?: string
  channel?: string
  status: Code
  statustext: string
  /** "clothes", "book" or "appliances" */
  type: string
  /** 1 a fridge, 2 a television, 3 an air conditioner, else a washing machine … */
  appliances_type?: Code
  /** … or what it is in words */
  remarks?: string
  /** a band ("5-10KG") or what was weighed ("8.4KG"); the estimated price of an appliance in yuan */
  weight?: Code
  exdate?: string
  brandweek?: string
  /** in a list the whole window ("08:00-10:00"), in a single order its start */
  brandtime?: string
  province?: string
  city?: string
  district?: string
  address?: string
  truename?: string
  mobile?: string
  student_name?: string
  /** the kind of reward; empty for older orders */
  fixed_type?: string
  /** whether the rewards are told by `fixed_type` */
  fixed_status?: Code
  /** what the chosen kind has brought: yuan, or a finished text */
  fixed_welfare?: Code
  /** 2: the reward is still being worked out */
  fuli_status?: Code
  credit?: Code
  /** hearts earned, or coins donated */
  hearts?: Code
  /** "1": the donation was made in coins and not in hearts */
  gongyi_heart_to_credit?: Code
  /** 1: a coupon doubles the coins */
  credit_coupon_status?: Code
  /** whether it helps stray animals without naming that kind */
  is_normal_animal?: Code
  /** whether the cash comes as a red packet of Alipay's */
  is_new_zfb_order?: Code
  /** whether a gift was turned into cash */
  renew_to_fufei?: Code
  /** the red packet of an order that came through this partner, in yuan */
  vivadurazi_money?: Code
  envcash?: UnreadList<{ amount: Code }>
  /** 1: it donates through Alipay */
  gongyi?: Code
  is_free?: Code
  /** above 0: a gift comes with the order; 2: it has been used */
  renewstatus?: Code
  /** 1: the order weighs enough for its gift */
  weight_status?: Code
  /** 1: a red packet comes with the order, and whether it can be claimed now */
  orderstatus?: Code
  receive_redpacket_status?: Code
  /** "1": Ant Forest energy was issued, and how many grams */
  mayistatus?: Code
  energy?: Code
  iscomment?: Code
  /** 0: sharing the order still earns coins */
  brand_share?: Code
  /** 1: its hearts wait to be collected */
  need_get_heart?: Code
  bg_img?: string
  star_weight_pic?: string
  /** JSON text: the reward settings at booking, as `version` and `credit_price` (coins per KG) */
  welfarestatus?: string
}

/** One of the parcels of an order, with the courier's steps, the latest first. */
export interface OrderPackage {
  express_company: string
  express_code: string
  /** phone numbers joined by "或" */
  express_tel?: string
  details: UnreadList<{ status: Code; updated: string }>
}

/** What only a single order tells. */
export interface OrderDetail extends OrderRecord {
  week?: string
  brandendtime?: string
  brandnote?: string
  /** per KG: coins, yuan, and coins for a good cause */
  equity_lnb_price?: Code
  equity_xj_price?: Code
  equity_heart_price?: Code
  /** whether the cash price is raised by 30% */
  search_cash_status?: Code
  first_order_status?: Code
  /** JSON text: the goods of an old-for-new order, as `mid` and `mall_title` */
  fixed_content?: string
  renew_mall_thumb?: string
  fixed_animal_data?: { name: string; num: Code; unit: string }
  deliverycompany?: string
  can_get_energy?: Code
  /** whether it earns a charity flower of Tencent's */
  can_get_flower?: Code
  /** whether a task has paid a red packet of 2 yuan */
  is_zmgo?: Code
  is_star?: Code
  /** the design of an island order's certificate, counted from 1 */
  zhengshu_template?: Code
  appliances_options?: { order_type: Code; attr: string } | null
  /** "comment_good", "comment_general" or "comment_negative" */
  comment_level?: string
  comment_tag?: string
  comment_content_new?: string
  /** the tags that each rating offers */
  brandcomment?: Partial<Record<string, UnreadList<string>>>
  express_info?: UnreadList<OrderPackage>
}

/** What is empty when it is 0: the other fields are texts, such as a note, where "0" is a word. */
const flagsAndAmounts = new Set([
  'can_get_energy',
  'can_get_flower',
  'credit',
  'credit_coupon_status',
  'first_order_status',
  'fixed_status',
  'fixed_welfare',
  'fuli_status',
  'gongyi',
  'hearts',
  'is_new_zfb_order',
  'is_normal_animal',
  'is_zmgo',
  'renew_to_fufei',
  'search_cash_status',
  'vivadurazi_money',
])

/** An order as the service tells it. Its flags and amounts may come as texts, where "0" is none. */
export function readOrder<Order extends object>(order: Order): Order {
  const fields = Object.entries(order).map(([name, value]) => [
    name,
    value === '0' && flagsAndAmounts.has(name) ? 0 : value,
  ])
  return Object.fromEntries(fields)
}

const applianceNames: Record<string, string> = { 1: '冰箱', 2: '彩电', 3: '空调' }

export function applianceName(type: Code): string {
  return applianceNames[type] ?? '洗衣机'
}

/** About how much an order weighs, in the words for its card. */
export function weightText(weight?: Code | null): string {
  if (weight === '5-20KG') return '约8~40件'
  if (weight === '20KG以上' || weight === 'undefined') return '约40件以上'
  return String(weight || '')
}

/** Whether the customer service has to see a picture of the load before it is collected. */
export function needsPhoto({ weight, statustext }: OrderRecord): boolean {
  const { booked, accepted, collecting } = orderStatus
  const isWaiting = [booked, accepted, collecting].some((code) => statusTexts[code] === statustext)
  return weight === '50KG以上' && isWaiting
}

/** Whether a reward is paid only once the order is signed for, and not in transit already. */
export function isPaidOnSigning(
  { type, deliverycompany, is_new_zfb_order }: Partial<OrderDetail>,
  reward: 'coins' | 'cash' | 'energy',
): boolean {
  if (type === 'book') return !deliverycompany || deliverycompany === 'MYJ'
  return reward !== 'coins' && Boolean(is_new_zfb_order)
}

/** Yuan for a kilogram, with the 30% on top that some orders get. */
export function cashPrice({ equity_xj_price, search_cash_status }: Partial<OrderDetail>): number {
  const price = Number(equity_xj_price) * (search_cash_status ? 1.3 : 1)
  return Number(price.toFixed(4)) || 0
}

/** The partner through whom appliances are paid for in transit, and not at the door. */
export function isApplianceShipped(channel = ''): boolean {
  return ['env_shunfengjiadianhuishou', 'env_shunfengjiadianhuishouapp'].includes(channel)
}

/** The reward settings at the booking of an order; none where the record holds no readable ones. */
export function welfareSettings({ welfarestatus = '' }: OrderRecord): {
  version?: Code
  credit_price?: Code
} {
  return readObject(welfarestatus)
}

/** The goods that an old-for-new order brings. */
export function chosenGoods({ fixed_content = '' }: OrderDetail): {
  mid?: Code
  mall_title?: string
} {
  return readObject(fixed_content)
}

/** What a JSON text describes; nothing where it is none. */
function readObject(text: string): object {
  try {
    return Object(JSON.parse(text))
  } catch {
    return {}
  }
}
