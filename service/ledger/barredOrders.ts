import { orderStatus } from '../../rules/orders'
import type { Settings } from '../../rules/settings'
import type { Order } from './orders'
import { stands } from './road'
import { sampleOrder } from './sampleOrder'

const { booked, signed } = stands

/** The account that can't book any more: it has cancelled one pickup after the other. */
export const barredUser = 'nanqiao'

/** Who the courier meets there, and where. */
export const barredContact = {
  username: barredUser,
  truename: '许南乔',
  mobile: '13800000105',
  province: '浙江省',
  city: '杭州市',
  district: '西湖区',
  address: '文三路259号8幢602室',
}

export function barredOrders(now: number, { appKey }: Settings): Order[] {
  const order = sampleOrder(now, appKey)
  const hour = 3_600_000
  const cancelled = [2, 4, 5, 9, 12].map((days) =>
    order(`58203947160${days + 10}251`, days * 24, booked, {
      ...barredContact,
      status: orderStatus.cancelled,
      endedAt: now - (days * 24 - 3) * hour,
    }),
  )
  return [
    ...cancelled,
    order('5820394716031740', 64 * 24, signed, { ...barredContact, isFirst: true }),
  ]
}
