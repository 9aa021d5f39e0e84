import { type Code, isCode } from '@rules/codes'
import type { Reply } from './askService'
import type { OrderLine } from './mall/orderLine'
import { askPlacedLines } from './mall/placedOrders'
import { showToast } from '@/platform/dialogs'
import { keepWish, recallWish } from './openWishes'
import { checkPayment, isFree, type PayableOrder, payOrder, wasPaid } from './pay'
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
  /** places the order */
  send: (order: Order) => Promise<Reply<{ id: Code }>>
  onPlaced?: (id: string) => unknown
  /** whether a line of the records may be this order */
  isLine: (line: OrderLine, order: Order) => boolean
  /** where the same can be bought on several pages */
  sharedName?: string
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
  sharedName,
  show,
}: Options<Order>) {
  const payable = ({ payment }: Order, idd: string): PayableOrder => {
    return { ...payment, idd, username: user.value?.username ?? '' }
  }

  const { place, fulfil, follow, watchVisit, isGone } = useWish<Order, { id: Code }>({
    send,
    sharedName,
    async look(order, earlier) {
      const lines = await askPlacedLines()
      const entries = lines?.filter((line) => isLine(line, order)).map(readLine)
      const isKnown = entries?.some(({ id, state }) => id === earlier?.id && state !== 'unpaid')
      if (isKnown || !earlier?.mayBePaid || isFree(order.payment)) return entries
      // what Alipay has taken by now is marked paid, also where the records can't be read
      const end = await checkPayment(payable(order, earlier.id!))
      return end === 'unpaid' ? entries : end === 'paid' ? [{ id: earlier.id! }] : undefined
    },
    describe: nameOf,
    more: { another: '再买一件', show },
  })

  async function orderAndPay(order: Order): Promise<End> {
    const hasLeft = watchVisit(unpaidNote)
    const placed = await fulfil(order)
    if (!placed || 'refusal' in placed) return placed && {}
    // the answer came late: meanwhile another page has had the same order paid, and has said so
    if (wasPaid(placed.id)) return isGone() ? {} : { id: placed.id }
    if (!user.value) {
      showToast(unpaidNote)
      return {}
    }
    const { id } = placed
    const open = { at: Date.now(), order, id }
    if (!placed.isEarlier) {
      if (!recallWish(place)) keepWish(place, open)
      onPlaced?.(id)
    }
    if (hasLeft()) return {}
    // coins are paid also for who has left for good; nobody is asked for money on another page
    if (isGone() && !isFree(order.payment)) {
      showToast(unpaidNote)
      return {}
    }
    let isCharged = false
    const onCharge = () => {
      isCharged = true
      keepWish(place, { ...open, mayBePaid: true })
    }
    const end = await payOrder(payable(order, id), onCharge).catch((failure) => {
      if (!isCharged) showToast(unpaidNote)
      throw failure
    })
    if (isCharged && end === 'unpaid') keepWish(place, open)
    return end === 'paid' ? { id } : {}
  }

  return { orderAndPay, follow }
}

const unpaidNote = '订单已提交，还没有付款'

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
