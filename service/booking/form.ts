import { type RewardKind, weightBands } from '../../rules/orders'
import { needCourier, readContact, readTime, refuseBarred, refuseWithGift } from './checks'
import { foodOn } from '../campaigns/animals'
import { brandCampaign, doubleCoupon } from './offers'
import { type Call, type Endpoints, Refusal, type Reply } from '../core/endpoint'
import { giveDailyCard } from '../ledger/cards'
import { finishTask } from '../rewards/lottery/entries'
import { bookPrices } from '../ledger/earnings'
import { placeOrder } from '../ledger/orders'
import { needUser } from '../ledger/users'

export const form: Endpoints = {
  'form/add': book,
}

/** The weights of all forms; the one with red packets has two of its own. */
const clothesBands = new Set([...weightBands.map((band) => band.text), '20-30KG', '30KG以上'])
/** How many books the two forms offer, and the one that asks in two steps. */
const bookBands = new Set(['5-30本', '30本以上', '5-15本', '15-30本'])

interface Booked {
  brand_order_id: string
}

/** The version of the form that asks for books in two steps. */
const twoSteps = '2'

function book(call: Call): Reply {
  const { text, store, now } = call
  const user = needUser(call)
  refuseBarred(user)
  const contact = readContact(call, 'name')
  const refusal = refuseWithGift(call, user, contact.province)
  if (refusal) return refusal
  const { welfare } = needCourier(contact.province)
  const time = readTime(call, 'date')
  const isBooks = text('type') === 'book'
  const bands = isBooks ? bookBands : clothesBands
  if (!bands.has(text('weight'))) throw new Refusal('请选择重量')

  const kind = text('fixed_type') as RewardKind | ''
  const coupon = ['', 'fixed_credit'].includes(kind) && doubleCoupon(call, user)
  const brand = brandCampaign(text('channel'))
  const prices = isBooks ? bookPrices : welfare
  const order = placeOrder(store, {
    username: user.username,
    bookedAt: now,
    type: isBooks ? 'book' : 'clothes',
    appkey: text('appkey'),
    channel: text('channel'),
    weight: text('weight'),
    ...contact,
    ...time,
    brandnote: text('brandnote'),
    fixed_type: kind,
    fixed_content: text('fixed_content'),
    gongyi_heart_to_credit: text('gongyi_heart_to_credit'),
    prices: brand && !isBooks ? { ...prices, price: brand.equity_xj_price } : prices,
    food: kind === 'fixed_animal' ? foodOn(text('channel')) : undefined,
    coupon: coupon && coupon.itemid === text('credit_double_coupon') ? coupon.itemid : '',
  })
  giveDailyCard(call, user, isBooks ? 'brand_order_book_count' : 'brand_order_clothes_count')
  if (!isBooks) finishTask(call, user, 'pickup')
  const booked: Booked = { brand_order_id: order.id }
  const message = '预约成功'
  return text('version') === twoSteps ? { message, ...booked } : { message, data: booked }
}
