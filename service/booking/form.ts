import { type RewardKind, weightBands } from '../../rules/orders'
import { needCourier, readContact, readTime } from './checks'
import { brandCampaign, doubleCoupon } from './offers'
import { type Endpoints, Refusal } from '../core/endpoint'
import { placeOrder } from '../ledger/orders'
import { needUser } from '../ledger/users'

const accountBarred = 105

/** This account is barred, so that this can be tried. */
const barredMobile = '13800000105'

export const form: Endpoints = {
  'form/add'(call) {
    const { text, store, now } = call
    const user = needUser(call)
    if (user.mobile === barredMobile) {
      throw new Refusal(
        '您的账户近期多次取消订单，暂时不能预约。如有疑问请联系客服。',
        accountBarred,
      )
    }
    const contact = readContact(call, 'name')
    const { welfare } = needCourier(contact.province)
    const time = readTime(call, 'date')
    if (!weightBands.some((band) => band.text === text('weight'))) throw new Refusal('请选择重量')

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
    return { message: '预约成功', data: { brand_order_id: order.id } }
  },
}
