import { pageOf } from '../core/paging'
import { unpaid } from '../../rules/answers'
import { timeText } from '../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { activities } from './activities'
import { endOf, findGroup, sizeOf } from './groups'
import { sampleMallOrders } from './sampleOrders'
import { content, look, pick, type Store } from '../core/store'
import { needUser, type User } from '../ledger/users'

/** One line of an order in the mall; the lines bought together share the order's number. */
export interface MallOrder {
  itemid: string
  /** the order's number */
  gid: string
  buyer: string
  /** when it was ordered, as people read it */
  addtime: string
  status: keyof typeof statusTexts
  mallid: string
  title: string
  /** below the picture base, like the picture of the chosen variant */
  thumb: string
  sku_thumb?: string
  /** "3": the goods come in variants; `note` is the chosen one */
  mode: '0' | '3'
  note: string
  skuid?: string
  number: number
  /** 501: a top-up of a phone number */
  catid: string
  recharge_mobile?: string
  /** what it brings a video account, such as "3个月" */
  sku_title?: string
  /** who gets the goods where, when that is known */
  truename?: string
  mobile?: string
  address?: string
  /** since when nothing keeps it from being sent, in milliseconds since 1970 */
  paidAt?: number
  /** yuan that a coupon takes off; the order's first line names that */
  coupon_sum?: number
  coupon?: string
  /** coins that the buyer's member level has saved */
  discount?: number
  /** the pickup whose gift it is, or the refused one that it makes up for */
  pickup?: string
  /** where it lay in the cart */
  key?: string
  /** "1": paid in coins alone */
  paytype: string
  /** coins, yuan and the postage in yuan */
  price: number
  integral: number
  fee: number
  /** "3": the goods are still on sale */
  mall_status: string
  /** bought together with others: in the group of that number, or in a new one */
  group?: { activity: string; id: string }
}

/** The category of top-ups. */
export const topUps = '501'

/** The newest order comes first. */
const lines = content<MallOrder[]>('mallOrders', sampleMallOrders)

const statusTexts = {
  '0': unpaid,
  '2': '待发货',
  '3': '待收货',
  '4': '已完成',
  '6': '已退款',
  '8': '买家关闭',
  '10': '待分享',
}

/** A top-up goes its own way. */
const topUpTexts: Partial<typeof statusTexts> = { '2': '充值中', '3': '已到账' }

const pageSize = 20

const newNumber = ({ chance }: Store) => String(chance.between(3_400_000_000, 9_999_999_999))

export type NewLine = Partial<MallOrder> & Pick<MallOrder, 'mallid' | 'title' | 'thumb'>

/** Keeps a new order of one line. */
export function placeLine({ store, now }: Call, { username }: User, line: NewLine): MallOrder {
  const gid = newNumber(store)
  const placed: MallOrder = {
    itemid: gid,
    gid,
    buyer: username,
    addtime: timeText(now),
    status: '0',
    mode: '0',
    note: '',
    number: 1,
    catid: '12',
    paytype: '3',
    price: 0,
    integral: 0,
    fee: 0,
    mall_status: '3',
    // a prize or gift is paid already, and goes on its way
    ...(line.status === '2' && { paidAt: now }),
    ...line,
  }
  lines(store).unshift(placed)
  return placed
}

/** Keeps lines that are bought together, in their order; gives the number that they share. */
export function placeLines(call: Call, user: User, [first, ...others]: NewLine[]): string {
  const gid = newNumber(call.store)
  for (const line of others.toReversed())
    placeLine(call, user, { ...line, itemid: newNumber(call.store), gid })
  placeLine(call, user, { ...first, itemid: gid, gid })
  return gid
}

/** The lines that fit, to be read or changed. */
export function pickLines(store: Store, fits: (line: MallOrder) => boolean): MallOrder[] {
  return pick(lines(store), fits)
}

/** How many pieces of some goods have been paid: of one kind, by one buyer, in one group buy. */
export function countSold(
  store: Store,
  {
    itemid,
    skuid,
    buyer,
    activity,
  }: { itemid: string; skuid?: string; buyer?: string; activity?: string },
): number {
  const sold = look(lines(store)).filter(
    (line) =>
      line.mallid === itemid &&
      ['2', '3', '4', '10'].includes(line.status) &&
      (!skuid || line.skuid === skuid) &&
      (!buyer || line.buyer === buyer) &&
      (!activity || line.group?.activity === activity),
  )
  return sold.reduce((sum, { number }) => sum + number, 0)
}

/** How many pieces every page says were taken: those of people who are played, too. */
export function countTaken(store: Store, itemid: string): number {
  return 60 + ((Number(itemid) * 37) % 900) + countSold(store, { itemid })
}

/** The same for a group buy. */
export function countJoined(store: Store, activity: string): number {
  const { goods, joined } = activities[activity]
  return joined + countSold(store, { itemid: String(goods), activity })
}

/** How many goods a user has exchanged there from a day on: prizes and gifts have no price. */
export function countGoods({ username }: User, { store }: Call, first: string): number {
  const paid = lines(store).filter(
    ({ buyer, status, catid, addtime, price, integral }) =>
      buyer === username &&
      price + integral > 0 &&
      catid !== topUps &&
      addtime >= first &&
      ['2', '3', '4'].includes(status),
  )
  return paid.reduce((sum, { number }) => sum + number, 0)
}

export const orders: Endpoints = {
  'mall/orderlist'(call) {
    const { username } = needUser(call)
    const wanted = call.text('status')
    const found = lines(call.store).filter(
      ({ buyer, status }) => buyer === username && isWanted(status, wanted),
    )
    return { data: pageOf(found, call, pageSize).map((line) => describeLine(line, call)) }
  },

  /** Closes an unpaid order with all its lines. */
  'mall/delorder'(call) {
    const { username } = needUser(call)
    const itemid = call.need('itemid')
    const line = lines(call.store).find((one) => one.itemid === itemid && one.buyer === username)
    if (!line) throw new Refusal('订单不存在')
    if (line.status !== '0') throw new Refusal('只有未支付的订单可以关闭')
    for (const one of linesOf(call.store, line.gid)) one.status = '8'
    return { message: '订单已关闭' }
  },
}

/** What a user has paid for and not received yet. */
export function openMallOrders(store: Store, username: string): MallOrder[] {
  return lines(store).filter(
    ({ buyer, status }) => buyer === username && ['2', '3', '10'].includes(status),
  )
}

/** What was bought together. */
export function linesOf(store: Store, gid: string): MallOrder[] {
  return lines(store).filter((line) => line.gid === gid)
}

/** What these cost in coins. */
export function coinsOf(store: Store, gid: string): number {
  return linesOf(store, gid).reduce((sum, { price }) => sum + price, 0)
}

/** An empty filter asks for all. */
function isWanted(status: string, filter: string): boolean {
  return !filter || filter.split(',').includes(status)
}

/** A line as the app reads it. */
export function describeLine({ group: joined, ...line }: MallOrder, call: Call) {
  const { store, settings, now } = call
  const group = joined && findGroup(call, joined.id)
  const picture = (path: string) => `${settings.pictureBase}/${path}`
  return {
    ...line,
    thumb: picture(line.thumb),
    sku_thumb: line.sku_thumb && picture(line.sku_thumb),
    status_text: (line.catid === topUps && topUpTexts[line.status]) || statusTexts[line.status],
    integral: line.integral.toFixed(2),
    fee: line.fee.toFixed(2),
    coupon_sum: (line.coupon_sum ?? 0).toFixed(2),
    /** coins for the whole order */
    amount: coinsOf(store, line.gid),
    key: line.key ?? '',
    ...(joined && {
      promotion_type: 'promotion_collage',
      promotion_id: joined.activity,
      collage_id: joined.id,
    }),
    ...(group && {
      collage_c_end: timeText(endOf(group, now)),
      collage_p_num: sizeOf(group),
      collage_users: group.members,
      collage_remain_join_num: sizeOf(group) - group.members.length,
    }),
  }
}
