/*
 * Takes a booking from the form, checks it and places the order, then hands out what a booking
 * brings besides. The checks throw a refusal or return one, and they all come before the order is
 * placed, so a refused form leaves no order behind.
 */
import { type RewardKind, weightBands } from '../../rules/orders'
import { bookBands, bookTiers } from '../../rules/weights'
import { needCourier, readContact, readTime, refuseBarred, refuseWithGift } from './checks'
import { foodOn } from '../campaigns/animals'
import { freeDoubleCards } from './offers'
import { type Call, type Endpoints, Refusal, type Reply } from '../core/endpoint'
import { giveDailyCard } from '../ledger/cards'
import { finishTask } from '../rewards/lottery/entries'
import { placeOrder } from '../ledger/orders'
import { needUser } from '../ledger/users'

export const form: Endpoints = {
  'form/add': book,
}

/** The weights of all forms; the one with red packets has two of its own. */
const clothesWeights = [...weightBands.map(({ text }) => text), '20-30KG', '30KG以上']
/**
 * Bands and tiers are both accepted whichever version of the form asks.
 */
const bookWeights = [...bookBands, ...bookTiers].map(({ text }) => text)

interface Booked {
  brand_order_id: string
}

/** The version of the form that asks for books in two steps. */
const twoSteps = '2'

/**
 * Contact comes before courier and time because the province decides both the gift and the prices.
 * A crowded province is first answered with a gift; if none can be offered, `needCourier` refuses
 * it with the same message.
 */
function book(call: Call): Reply {
  const { text, store, now } = call
  const user = needUser(call)
  refuseBarred(user)
  const contact = readContact(call, 'name')
  const refusal = refuseWithGift(call, user, contact.province)
  if (refusal) return refusal
  const isBooks = text('type') === 'book'
  const type = isBooks ? 'book' : 'clothes'
  const channel = text('channel')
  const prices = needCourier({ type, channel, province: contact.province })
  const time = readTime(call, 'date')
  const weights = isBooks ? bookWeights : clothesWeights
  if (!weights.includes(text('weight'))) throw new Refusal('请选择重量')

  const kind = text('fixed_type') as RewardKind | ''
  const coupon = text('credit_double_coupon')
  // The coupon stored with the order is what marks a card as used. It is therefore kept only for
  // coins, or no named reward, and only if the card is free now; a 'fixed_sell' order stores ''
  // and leaves the card for later.
  const isDoubled =
    ['', 'fixed_credit'].includes(kind) &&
    freeDoubleCards(call, user).some(({ id }) => id === coupon)
  const order = placeOrder(store, {
    username: user.username,
    bookedAt: now,
    type,
    appkey: text('appkey'),
    channel,
    weight: text('weight'),
    ...contact,
    ...time,
    brandnote: text('brandnote'),
    fixed_type: kind,
    fixed_content: text('fixed_content'),
    gongyi_heart_to_credit: text('gongyi_heart_to_credit'),
    prices,
    food: kind === 'fixed_animal' ? foodOn(channel) : undefined,
    coupon: isDoubled ? coupon : '',
  })
  const isInTwoSteps = text('version') === twoSteps
  // that form says that books bring none
  if (isBooks && isInTwoSteps) order.hasEnergy = false
  giveDailyCard(call, user, isBooks ? 'brand_order_book_count' : 'brand_order_clothes_count')
  // Only clothes finish the lottery's task; the daily card above comes for both.
  if (!isBooks) finishTask(call, user, 'pickup')
  const booked: Booked = { brand_order_id: order.id }
  const message = '预约成功'
  // The form in two steps reads the id beside the message, the others inside `data`.
  return isInTwoSteps ? { message, ...booked } : { message, data: booked }
}
