import { checkPayment, type PayableOrder, type PaymentEnd, payOrder } from './pay'
import { user } from './user'

interface Placed<Order> {
  wish: string
  order: Order
  mayBePaid?: boolean
}

/**
 * Places orders and has them paid, so that nothing new is ordered for what is paid or may be: an
 * order that wasn't paid stays, and another try for the same wish pays that one.
 */
export function usePayment<Order extends PayableOrder>() {
  let last: Placed<Order> | undefined

  function keep(placed: Placed<Order>, end: PaymentEnd) {
    const isOver = end === 'paid' || end === 'refused'
    last = isOver ? undefined : { ...placed, mayBePaid: end === 'unclear' }
    return { end, order: placed.order }
  }

  /**
   * `wish` says what is ordered, and `place` orders it, or gives nothing when that failed. The end
   * comes with its order: maybe an earlier one that turned out to be paid.
   */
  return async function orderAndPay(wish: string, place: () => Promise<Order | undefined>) {
    let placed = last?.order.username === user.value?.username ? last : undefined
    if (placed?.mayBePaid) {
      const end = await checkPayment(placed.order)
      if (end !== 'unpaid') return keep(placed, end)
    }
    if (placed?.wish !== wish) {
      const order = await place()
      placed = order && { wish, order }
    }
    if (!placed) return undefined
    last = placed
    return keep(placed, await payOrder(placed.order))
  }
}
