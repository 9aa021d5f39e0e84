import type { Code } from '@rules/codes'
import { type OrderDetail, readOrder } from '@rules/orderRecord'
import { askPart, type Reply } from '@/common/askService'
import { renewNumbers } from '@/common/openWishes'
import { useClaim } from '@/common/useClaim'
import { signed } from '@/common/who'
import { emit, listen } from '@/platform/events'
import { usePage } from '@/platform/page'

declare module '@/platform/events' {
  interface AppEvents {
    /** a change of a pickup has ended */
    pickup: true
  }
}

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
    kind: 'pickup',
    subject: ({ id }) => `pickup ${id}`,
    async send(change) {
      renewNumbers('pickup')
      try {
        return await options.send(change)
      } finally {
        emit('pickup', true)
      }
    },
    async isDone(change) {
      const request = { ...signed(), id: change.id, version: 3 }
      const order = await askPart<OrderDetail>('brand/orderinfo', request)
      return order && options.isDone(readOrder(order), change)
    },
  })
}

/** Runs when a change of a pickup ends while this page is on screen, to ask for it again. */
export function onPickupChanged(run: () => unknown): void {
  const { isShown } = usePage()
  listen('pickup', () => isShown.value && run())
}
