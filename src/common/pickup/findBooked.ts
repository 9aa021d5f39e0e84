import { isCode, type UnreadList } from '@rules/codes'
import type { OrderRecord } from '@rules/orderRecord'
import { orderStatus } from '@rules/orders'
import type { Values } from '@rules/signature'
import { askListPart } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { type Entry, toEntry } from '@/common/useWish'
import { who } from '@/common/who'
import type { Query } from '@/platform/pages'

const { booked, accepted, collecting, inTransit, signed, cancelled } = orderStatus

/**
 * The user's pickups that may be this booking. A record names its window in words of its own, no
 * time of booking, and after a while what was weighed: so contact, place, day and reward tell it.
 */
export async function findBooked(booking: Values): Promise<Entry[] | undefined> {
  const found = await askListPart<{ list?: UnreadList<OrderRecord> }>(
    'brand/brandorder_new',
    {
      ...who('username', 'auth'),
      status: [booked, accepted, collecting, inTransit, signed, cancelled].join(),
      outuid: booking.outuid ?? '',
      pagesize: 20,
      page: 1,
    },
    { loading: '正在提交' },
  )
  const { name, mobile, address, date, fixed_type = '' } = booking
  const wanted = [name, mobile, address, date, fixed_type].join('\n')
  const isIt = (order: OrderRecord) =>
    [order.truename, order.mobile, order.address, order.exdate, order.fixed_type].join('\n') ===
    wanted
  return (
    found &&
    readList(found.list)
      .filter(isIt)
      .map(({ id, status }) => toEntry(id, isCode(status, cancelled)))
  )
}

/** What is said of an earlier pickup before another one is booked. */
export const pickupsAgain = {
  kind: 'pickup' as const,
  describe: ({ success: { date, time, hours = time, dizhi } }: { success: Query }) =>
    `预约（${date} ${hours}，${dizhi}）`,
  more: { another: '再约一单', show: (id: string) => open('/pages/jlshow/jlshow', { id }) },
}
