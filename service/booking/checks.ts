import { type Contact, isMobile } from '../../rules/address'
import { accountBarred, giftOffered } from '../../rules/answers'
import { dayText, isDay } from '../../rules/dates'
import { isCourierTime, isOver, windowName } from '../../rules/pickup'
import { pickupPrices } from '../../rules/pickupPrices'
import { type Call, Refusal, type Reply } from '../core/endpoint'
import type { User } from '../ledger/users'
import { offerGift } from '../mall/gifts'

/** Clothes from here are refused with a gift, so that this can be tried. */
const crowdedProvince = '海南省'
const noCourier = '您所在地区的快递已经约满，暂时无法上门，非常抱歉~'

/** This account is barred, so that this can be tried. */
const barredMobile = '13800000105'

export const isBarred = ({ mobile }: Pick<User, 'mobile'>) => mobile === barredMobile

/** Turns away an account that may not book anything. */
export function refuseBarred(user: Pick<User, 'mobile'>): void {
  if (!isBarred(user)) return
  const message = '您的账户近期多次取消订单，暂时不能预约。如有疑问请联系客服。'
  throw new Refusal(message, accountBarred)
}

/** Whom the courier meets, and where. */
export function readContact({ text }: Call, nameField: 'name' | 'truename'): Contact {
  const [truename, mobile] = [text(nameField), text('mobile')]
  const [province, city, district] = [text('province'), text('city'), text('district')]
  const address = text('address')
  if (!truename || !mobile || !city || !address) throw new Refusal('请填写上门地址')
  if (!isMobile(mobile)) throw new Refusal('手机号码有误，请填写正确的手机号码')
  return { truename, mobile, province, city, district, address }
}

/** What a pickup earns for a kilogram, as long as a courier can come for it. */
export function needCourier(pickup: Parameters<typeof pickupPrices>[0]) {
  const prices = pickupPrices(pickup)
  const name = pickup.type === 'book' ? '书籍' : '上门'
  if (!prices) throw new Refusal(`您所在的地区暂未开通${name}回收，请更换地址`)
  if (pickup.province === crowdedProvince) throw new Refusal(noCourier)
  return prices
}

/** Where no courier is free, the refusal comes with the offer of a gift, which is kept. */
export function refuseWithGift(call: Call, user: User, province: string): Reply | undefined {
  const isRefused = province === crowdedProvince && offerGift(call, user)
  return isRefused ? { isSucess: false, code: giftOffered, message: noCourier } : undefined
}

/**
 * When the courier comes. The day has to be given, and lies ahead unless it was booked before; a
 * window may be missing, since the courier then calls first.
 */
export function readTime({ text, now }: Call, dayField: 'date' | 'exdate', bookedDay?: string) {
  const [exdate, brandtime, brandendtime] = [dayField, 'brandtime', 'brandendtime'].map(text)
  if (!isDay(exdate)) throw new Refusal('请选择日期')
  const isBooked = exdate === bookedDay
  if (!isBooked && exdate < dayText(new Date(now))) {
    throw new Refusal('上门日期已经过去，请重新选择')
  }
  if (![brandtime, brandendtime].every((time) => /^$|^([01]\d|2[0-3]):[0-5]\d$/.test(time))) {
    throw new Refusal('请选择上门时间段')
  }
  if (brandendtime && brandendtime <= brandtime) {
    throw new Refusal('上门时间段的结束时间要晚于开始时间，请重新选择')
  }
  if (brandtime && !isCourierTime(brandtime, brandendtime)) throw new Refusal('请选择上门时间段')
  const pickup = { date: exdate, brandtime: windowName(brandtime, brandendtime) }
  if (!isBooked && isOver(pickup, new Date(now))) {
    throw new Refusal('上门时间已经过去，请重新选择')
  }
  return { exdate, brandtime, brandendtime }
}
