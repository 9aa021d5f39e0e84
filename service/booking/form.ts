import { type RewardKind, weightBands } from '../../rules/orders'
import { needCourier, readContact, readTime, refuseBarred } from './checks'
import { brandCampaign, doubleCoupon } from './offers'
import { type Call, type Endpoints, Refusal, type Reply } from '../core/endpoint'
import { giveDailyCard } from '../ledger/cards'
import { findOrder, placeOrder } from '../ledger/orders'
import { needUser } from '../ledger/users'

export const form: Endpoints = {
  'form/add': {
    once: ({ data }, { store }) => findOrder(store, (data as Booked).brand_order_id),
    answer: book,
  },
}

/** The weights of all forms; the one with red packets has two of its own. */
const bands = new Set([...weightBands.map((band) => band.text), '20-30KG', '30KG以上'])

interface Booked {
  brand_order_id: string
}

function book(call: Call): Reply {
  const { text, store, now } = call
  const user = needUser(call)
  refuseBarred(user)
  const contact = readContact(call, 'name')
  const { welfare } = needCourier(contact.province)
  const time = readTime(call, 'date')
  if (!bands.has(text('weight'))) throw new Refusal('请选择重量')

  const kind = text('fixed_type') as RewardKind | ''
  const coupon = kind === 'fixed_credit' && doubleCoupon(call, user)
  const brand = brandCampaign(text('channel'))
  const order = placeOrder(store, {
    username: user.username,
    bookedAt: now,
    type: 'clothes',
    appkey: text('appkey'),
    channel: text('channel'),
    weight: text('weight'),
    ...contact,
    ...time,
    brandnote: text('brandnote'),
    fixed_type: kind,
    fixed_content: text('fixed_content'),
    gongyi_heart_to_credit: text('gongyi_heart_to_credit'),
    prices: brand ? { ...welfare, price: brand.equity_xj_price } : welfare,
    coupon: coupon && coupon.itemid === text('credit_double_coupon') ? coupon.itemid : '',
  })
  giveDailyCard(call, user, 'brand_order_clothes_count')
  return { message: '预约成功', data: { brand_order_id: order.id } }
}
