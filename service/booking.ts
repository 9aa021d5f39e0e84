import { dayText } from '../rules/dates'
import { type RewardKind, weightBands } from '../rules/orders'
import { doubleCoupon } from './bookingOffers'
import { type Call, type Endpoints, Refusal } from './endpoint'
import { placeOrder } from './orders'
import { pickupRegion } from './pickupRegions'
import { needUser } from './users'

/** Codes of the refusals that the app answers in a way of its own. */
const giftOffered = 103
const accountBarred = 105

/** Bookings from here are refused with a gift, so that this can be tried. */
const crowdedProvince = '海南省'
/** This account is barred, so that this can be tried. */
const barredMobile = '13800000105'

export const booking: Endpoints = {
  'form/add'(call) {
    const { text, store, now } = call
    const user = needUser(call)
    if (user.mobile === barredMobile) {
      throw new Refusal(
        '您的账户近期多次取消订单，暂时不能预约。如有疑问请联系客服。',
        accountBarred,
      )
    }
    const address = readAddress(call)
    const { welfare } = needCourier(address.province)
    const time = readTime(call)
    if (!weightBands.some((band) => band.text === text('weight'))) throw new Refusal('请选择重量')

    const kind = text('fixed_type') as RewardKind | ''
    const coupon = kind === 'fixed_credit' && doubleCoupon(call, user)
    const order = placeOrder(store, {
      username: user.username,
      bookedAt: now,
      type: 'clothes',
      appkey: text('appkey'),
      channel: text('channel'),
      weight: text('weight'),
      ...address,
      ...time,
      brandnote: text('brandnote'),
      fixed_type: kind,
      fixed_content: text('fixed_content'),
      gongyi_heart_to_credit: text('gongyi_heart_to_credit'),
      prices: welfare,
      coupon: coupon && coupon.itemid === text('credit_double_coupon') ? coupon.itemid : '',
    })
    return { message: '预约成功', data: { brand_order_id: order.id } }
  },
}

function readAddress({ text }: Call) {
  const [truename, mobile] = [text('name'), text('mobile')]
  const [province, city, district] = [text('province'), text('city'), text('district')]
  const address = text('address')
  if (!truename || !mobile || !city || !address) throw new Refusal('请填写上门地址')
  return { truename, mobile, province, city, district, address }
}

function needCourier(province: string) {
  const region = pickupRegion(province)
  if (!region.express.length) throw new Refusal('您所在的地区暂未开通上门回收，请更换地址')
  if (province === crowdedProvince) {
    throw new Refusal('您所在地区的快递已经约满，暂时无法上门，非常抱歉~', giftOffered)
  }
  return region
}

/** The day has to be given; a window may be missing, since the courier then calls first. */
function readTime({ text, now }: Call) {
  const [exdate, brandtime, brandendtime] = [text('date'), text('brandtime'), text('brandendtime')]
  if (!/^\d{4}-\d\d-\d\d$/.test(exdate)) throw new Refusal('请选择日期')
  if (exdate < dayText(new Date(now))) throw new Refusal('上门日期已经过去，请重新选择')
  if (brandendtime && brandendtime <= brandtime) {
    throw new Refusal('上门时间段的结束时间要晚于开始时间，请重新选择')
  }
  return { exdate, brandtime, brandendtime }
}
