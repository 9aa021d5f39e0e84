import { later, timeText } from '../../rules/dates'
import { brandPrices } from '../../rules/pickupPrices'
import { charities } from '../../rules/rewards'
import { type Call, type Endpoints, forAnyone } from '../core/endpoint'
import { type PersonName, person } from '../core/people'
import { look } from '../core/store'
import { isFirstOrder, orders, ordersOf } from '../ledger/orders'
import { findUser, needUser, type User } from '../ledger/users'
import { benefitsOf } from '../rewards/benefits'

/** What a pickup can earn, and what the user gets on top. */
export const offers: Endpoints = {
  'promotion/fixed_count': forAnyone((call) => {
    const user = findUser(call)
    const booked = user ? ordersOf(call.store, user.username) : []
    const last = booked.toSorted((one, other) => other.bookedAt - one.bookedAt)[0]?.fixed_type
    const isCharity = charities.some(({ kind }) => kind === last)
    return {
      data: {
        ...counts(call),
        equity_project: projects(call.settings.pictureBase),
        last_fixed_type: isCharity ? 'gongyi' : (last?.replace('fixed_', '') ?? ''),
        last_gy_type: isCharity ? last : '',
        dog_ratio: 25,
        app_brand_setting: brandSkin(call) || [],
      },
    }
  }),

  'brand/equity_project': forAnyone(() => ({
    data: Object.fromEntries(charities.map(({ project, name }) => [project, { title: name }])),
  })),

  'promotioncoupon/order_coupon_equity': (call) => ({
    data: { first_card: Number(isFirstOrder(call.store, needUser(call))) },
  }),

  'promotioncoupon/creditdouble'(call) {
    const [card] = freeDoubleCards(call, needUser(call))
    return { data: card ? { itemid: card.id, price: 2, totime: timeText(card.until) } : null }
  },

  'brand/commentlist': forAnyone(() => ({
    is_success: true,
    data: reviews.map(({ by, ...review }) => {
      const { passport, avatar } = person(by)
      return { passport, avatar, ...review }
    }),
  })),
}

/** The campaign of a brand, with what its forms wear: the picture says what the pickup is for. */
function brandSkin({ text, settings }: Call) {
  const equity_xj_price = brandPrices.get(text('channel'))
  const thumb = `${settings.pictureBase}/campaigns/brand_${text('type') || 'fufei'}.png`
  const skin = { type: 'fufei', equity_xj_price, bgcolor: '#dfe7f7', navcolor: '#3a5aa8', thumb }
  return equity_xj_price && skin
}

/** How many users chose each reward: those before this service, and its own orders. */
function counts({ store }: Call) {
  const count = (kind: string, before: number) =>
    before + look(orders(store)).filter((order) => order.fixed_type === kind).length
  return {
    credit: count('fixed_credit', 1_263_418),
    cash: count('fixed_fufei', 984_207),
    zhenzhu: count('fixed_crowd', 236_590),
    animal: count('fixed_animal', 158_304),
    sell: count('fixed_sell', 87_215),
    axzl: count('fixed_axzl', 64_872),
  }
}

/** The charity projects by the names that the service has for them. */
function projects(pictureBase: string) {
  return Object.fromEntries(
    charities.map(({ project, name, gift, effect, picture }) => [
      project,
      { image: `${pictureBase}/${picture}`, title: `${name} 捐${gift}`, subtitle: effect },
    ]),
  )
}

/**
 * Cards that double the coins of one pickup: each day's from the second order on, and those that were
 * won. Each is used up by the order that it was booked with.
 */
export function doubleCards(call: Call, user: User) {
  const booked = ordersOf(call.store, user.username)
  const [today, tomorrow] = [0, 1].map((days) => later(new Date(call.now), days).getTime())
  const daily = { id: `double-${user.memberid}`, at: today, until: tomorrow - 1000 }
  const won = benefitsOf(call.store, user).filter(({ type }) => type === 'credit_double')
  const cards = isFirstOrder(call.store, user) ? won : [daily, ...won]
  return cards.map(({ id, at, until }) => ({
    id,
    until,
    isUsed: booked.some(({ coupon, bookedAt }) => coupon === id && bookedAt >= at),
  }))
}

/** Those that the next pickup can take. */
export function freeDoubleCards(call: Call, user: User) {
  return doubleCards(call, user).filter(({ isUsed, until }) => !isUsed && until > call.now)
}

const reviews: { by: PersonName; weight: string; content: string }[] = [
  {
    by: 'xiaoman',
    weight: '12.4KG',
    content: '换季清出来三大袋，师傅准时上门，称重很仔细，当天晚上就到账了。',
  },
  {
    by: 'laozhou',
    weight: '8.6KG',
    content: '第一次用手机约，女儿教了一遍就会了。旧棉袄捐出去，心里踏实。',
  },
  {
    by: 'yiyi',
    weight: '21.3KG',
    content: '孩子长得快，小衣服攒了一堆，换成学费捐给山里的孩子，很有意义！',
  },
]
