import { type Code, isCode } from '@rules/codes'
import type { Reply } from './askService'
import { rememberPage } from './leaving'
import type { OrderLine } from './mall/orderLine'
import { askPlacedLines } from './mall/placedOrders'
import { keepWish } from './openWishes'
import { checkPayment, isFree, type PayableOrder, payOrder } from './pay'
import { user } from './user'
import { type Entry, useWish } from './useWish'

/** What somebody buys, as plain data. */
export interface Purchase {
  payment: Omit<PayableOrder, 'idd' | 'username'>
  /** what it costs beside the money */
  coins?: Code
  /** whose credit it tops up */
  account?: string
}

interface Options<Order> {
  /** places the order; it asks `anywhere` */
  send: (order: Order) => Promise<Reply<{ id: Code }>>
  onPlaced?: (id: string) => unknown
  /** whether a line of the records may be this order */
  isLine: (line: OrderLine, order: Order) => boolean
  /** opens an order, or the list that has it */
  show: (id: string) => unknown
}

/** How a tap ended: `id` is the order's, once it was paid; nothing where nobody knows. */
type End = { id?: string } | undefined

/**
 * Places orders and has them paid, once. What wasn't paid is paid with the next try for the same;
 * anything else is an order of its own, and the unpaid one waits in the records.
 */
export function usePayment<Order extends Purchase>({
  send,
  onPlaced,
  isLine,
  show,
}: Options<Order>) {
  const payable = ({ payment }: Order, idd: string): PayableOrder => {
    return { ...payment, idd, username: user.value?.username ?? '' }
  }

  const { place, fulfil, follow } = useWish<Order, { id: Code }>({
    send,
    async look(order, earlier) {
      // what Alipay has taken by now is marked paid; the records tell what coins have paid
      if (earlier?.id && earlier.mayBePaid && !isFree(order.payment)) {
        const end = await checkPayment(payable(order, earlier.id))
        if (end === 'unclear') return undefined
      }
      const lines = await askPlacedLines()
      return lines?.filter((line) => isLine(line, order)).map(readLine)
    },
    more: { name: nameOf, another: '再买一件', show },
  })

  async function orderAndPay(order: Order): Promise<End> {
    const untilBack = rememberPage()
    const placed = await fulfil(order)
    if (!placed || 'refusal' in placed) return placed && {}
    const { id } = placed
    const open = { at: Date.now(), order, id }
    keepWish(place, open)
    if (!placed.isEarlier) onPlaced?.(id)
    // whoever has left the page meanwhile pays at the next try, or in the records
    await untilBack()
    const end = await payOrder(payable(order, id), () =>
      keepWish(place, { ...open, mayBePaid: true }),
    )
    if (end === 'unpaid') keepWish(place, open)
    return end === 'paid' ? { id } : {}
  }

  return { orderAndPay, follow }
}

function nameOf({ payment: { title, rmb }, coins, account }: Purchase): string {
  const price = [Number(rmb) && `${Number(rmb)}元`, Number(coins) && `${Number(coins)}鹭鸟币`]
  return `付款（${[title, account, ...price].filter(Boolean).join('，')}）`
}

function readLine({ gid, status }: OrderLine): Entry {
  const isUnpaid = isCode(status, 0, 1)
  // closed, or paid back
  const isOver = isCode(status, 6, 8, 11)
  return { id: String(gid), state: isUnpaid ? 'unpaid' : isOver ? 'over' : undefined }
}
