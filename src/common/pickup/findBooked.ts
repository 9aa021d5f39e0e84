import type { UnreadList } from '@rules/codes'
import type { OrderRecord } from '@rules/orderRecord'
import { orderStatus } from '@rules/orders'
import type { Values } from '@rules/signature'
import { askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { who } from '@/common/who'

const { booked, accepted, collecting, inTransit, signed } = orderStatus

/**
 * The numbers of the user's pickups that may be this booking. A record names its window in words of
 * its own and no time of booking, so contact, place, day, weight and reward tell it.
 */
export async function findBooked(booking: Values): Promise<string[] | undefined> {
  const { ok, data } = await askService<{ list?: UnreadList<OrderRecord> }>(
    'brand/brandorder_new',
    {
      ...who('username', 'auth'),
      status: [booked, accepted, collecting, inTransit, signed].join(),
      outuid: booking.outuid ?? '',
      pagesize: 20,
      page: 1,
    },
    { refusal: false, loading: '正在提交', anywhere: true },
  )
  if (!ok) return undefined
  const { name, mobile, address, date, weight, fixed_type = '' } = booking
  const wanted = [name, mobile, address, date, weight, fixed_type].join('\n')
  const found = readList(data?.list).filter((order) => {
    const { truename, exdate } = order
    const told = [truename, order.mobile, order.address, exdate, order.weight, order.fixed_type]
    return told.join('\n') === wanted
  })
  return found.map(({ id }) => String(id))
}
