import { onScopeDispose, ref, watch } from 'vue'
import type { Code } from '@rules/codes'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import type { Reply } from './askService'

/** What the service says of an order that it has taken: its number, under one of its names. */
interface Taken {
  id?: Code
  brand_order_id?: Code
}

/** How an order went: it was taken and has a number, or it was refused. */
type End<Order> = { id: string; order: Order } | { refusal: Reply<unknown> }

/**
 * Places orders so that one whose answer got lost isn't placed twice: the service may have taken it
 * all the same. `find` looks for it: it gives its number, `null` when it isn't there, or nothing when
 * the service doesn't answer. `send` asks `anywhere`, so that an order counts also when its page was
 * left.
 */
export function useOrder<Order>(
  send: (order: Order) => Promise<Reply<Taken> & Taken>,
  find: (order: Order) => Promise<string | null | undefined>,
) {
  const { isShown } = usePage()
  const isGone = ref(false)
  onScopeDispose(() => (isGone.value = true))
  let lost: Order | undefined

  /** Gives nothing when no answer came. */
  async function placeOrder(order: Order): Promise<End<Order> | undefined> {
    if (lost) {
      const earlier = lost
      const id = await find(earlier)
      if (id === undefined) return undefined
      lost = undefined
      // the form may say something else by now
      if (id) return { id, order: earlier }
    }
    const reply = await send(order)
    const { id, brand_order_id = reply.brand_order_id } = reply.data ?? {}
    if (reply.ok) return { id: String(id ?? brand_order_id ?? ''), order }
    if (!reply.isLost) return { refusal: reply }
    lost = order
    const found = await find(order)
    return found ? { id: found, order } : undefined
  }

  /** Opens what follows an order as soon as the page is on screen; who has left it reads a note. */
  async function follow(next: () => Promise<unknown>, note: string): Promise<void> {
    if (!isShown.value && !isGone.value) {
      await new Promise<void>((resolve) => {
        const stop = watch([isShown, isGone], () => (stop(), resolve()), { flush: 'sync' })
      })
    }
    if (isGone.value) showToast(note)
    else await next()
  }

  return { placeOrder, follow, isGone }
}
