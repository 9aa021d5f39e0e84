import type { Code } from '@rules/codes'
import { type OrderDetail, readOrder } from '@rules/orderRecord'
import { askPart, type Reply } from '@/common/askService'
import { renewNumbers } from '@/common/openWishes'
import { useClaim } from '@/common/useClaim'
import { signed } from '@/common/who'

interface Options<Change> {
  /** tells the changes of one page apart */
  name: string
  /** as `useWish` takes it */
  hasAddress?: boolean
  /** says why it was refused */
  send: (change: Change) => Promise<Reply<object>>
  /** whether the order stands as wanted */
  isDone: (order: OrderDetail, change: Change) => boolean
}

/** Rates, cancels or changes a pickup: when the answer gets lost, the order tells whether it is done. */
export function useOrderChange<Change extends { id: Code }>(options: Options<Change>) {
  return useClaim<Change, object>({
    ...options,
    subject: ({ id }) => `pickup ${id}`,
    send(change) {
      renewNumbers()
      return options.send(change)
    },
    async isDone(change) {
      const request = { ...signed(), id: change.id, version: 3 }
      const order = await askPart<OrderDetail>('brand/orderinfo', request)
      return order && options.isDone(readOrder(order), change)
    },
  })
}
