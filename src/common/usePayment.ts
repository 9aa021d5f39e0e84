import { isCode } from '@rules/codes'
import { usePage } from '@/platform/page'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { rememberPage } from './leaving'
import { askPlacedLines } from './mall/placedOrders'
import { checkPayment, type PayableOrder, type PaymentEnd, payOrder } from './pay'
import { user } from './user'

interface Placed<Order> {
  wish: string
  order: Order
  mayBePaid: boolean
  at: number
}

const minute = 60_000

/**
 * Places orders and has them paid, so that nothing new is ordered for what is paid or may be, also
 * when the page was left meanwhile: an order that wasn't paid stays for a while, and another try for
 * the same wish pays that one.
 */
export function usePayment<Order extends PayableOrder>() {
  const key = `payment ${usePage().route}`

  function recall(): Placed<Order> | undefined {
    const placed = getStorage<Placed<Order>>(key)
    if (!placed || placed.order.username !== user.value?.username) return undefined
    const lasts = placed.mayBePaid ? 24 * 60 * minute : 10 * minute
    return placed.at > Date.now() - lasts ? placed : undefined
  }

  function keep(placed: Placed<Order>, end: PaymentEnd) {
    if (end === 'paid' || end === 'refused') removeStorage(key)
    else setStorage(key, { ...placed, mayBePaid: end === 'unclear' })
    return { end, order: placed.order }
  }

  /**
   * `wish` says what is ordered, and `place` orders it, or gives nothing when that failed. The end
   * comes with its order: maybe an earlier one that turned out to be paid.
   */
  return async function orderAndPay(wish: string, place: () => Promise<Order | undefined>) {
    const untilBack = rememberPage()
    let placed = recall()
    if (placed?.mayBePaid) {
      const end = await checkPayment(placed.order)
      if (end !== 'unpaid') return keep(placed, end)
    }
    if (placed?.wish !== wish || (await isSettled(placed.order))) {
      const order = await place()
      placed = order && { wish, order, mayBePaid: false, at: Date.now() }
    }
    if (!placed) return undefined
    // whoever has left the page meanwhile pays at the next try, or in the records
    keep(placed, 'unpaid')
    await untilBack()
    // until its end is known
    keep(placed, 'unclear')
    return keep(placed, await payOrder(placed.order))
  }
}

/** Whether an order was paid or closed in the records meanwhile. */
async function isSettled({ idd }: PayableOrder): Promise<boolean> {
  const line = (await askPlacedLines())?.find(({ gid }) => String(gid) === idd)
  return Boolean(line && !isCode(line.status, 0, 1))
}
