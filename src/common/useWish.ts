import { onScopeDispose, ref, watch } from 'vue'
import type { Code } from '@rules/codes'
import { isAnswered } from '@/platform/connection'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { settleWish } from '@/platform/wishes'
import type { Reply } from './askService'
import { user } from './user'

/** What the service says of an order that it has taken: its number, under one of its names. */
interface Taken {
  id?: Code
  brand_order_id?: Code
}

/** How it went: it is done, or it was refused. `data` and `message` are missing where the answer got lost. */
type End<Order, Data> =
  | { id: string; order: Order; data?: Data; message?: string }
  | { refusal: Reply<unknown> }

/** What was sent and has no answer yet. */
interface Wish<Order> {
  username?: string
  at: number
  order: Order
  /** the entries that were there before; none where they couldn't be read */
  before?: string[]
  /** the number that its request keeps */
  number?: string
}

interface Options<Order, Data> {
  /** asks `anywhere` and shows no refusal, so that it counts also when its page was left */
  send: (order: Order) => Promise<Reply<Data> & Taken>
  /**
   * gives the numbers of all entries that may be this order, old ones too, or nothing when they
   * can't be read; left out where no list shows it
   */
  look?: (order: Order) => Promise<string[] | undefined>
  /** another order is one of its own; without this it is the earlier one, put right */
  isApart?: true
  /** tells the wishes of one page apart */
  name?: string
}

const minute = 60_000
const texts = {
  offline: '网络不可用，请稍后再试',
  failed: '没有提交成功，请再试一次',
  unknown: '没有收到回复，可能已经提交成功，请稍后查看',
}

/**
 * Orders, pays, claims or publishes something once, also when the answer gets lost: the service may
 * have done it all the same. So this looks for what wasn't there before, also when the user comes
 * back to the page, and only then sends again. An order is plain data.
 */
export function useWish<Order, Data extends Taken = Taken>({
  send,
  look,
  isApart,
  name = '',
}: Options<Order, Data>) {
  const { isShown, route } = usePage()
  const isGone = ref(false)
  onScopeDispose(() => (isGone.value = true))
  const key = `wish ${route} ${name}`

  /**
   * What is still open of the user's wishes here. The form may say something else by now; a while
   * later that is another wish.
   */
  function recall(order: Order): Wish<Order> | undefined {
    const wish = getStorage<Wish<Order>>(key)
    if (!wish || wish.username !== user.value?.username) return undefined
    const lasts = isSame(wish.order, order) ? 24 * 60 * minute : 10 * minute
    return wish.at > Date.now() - lasts ? wish : undefined
  }

  /** Without a list to look at there is nothing to come back to. */
  function keep(wish: Wish<Order>): void {
    if (wish.before) setStorage(key, wish)
  }

  /** Looks whether it is done: `null` when it isn't, nothing when that can't be told. */
  async function find({ order, before, number }: Wish<Order>) {
    const now = before && (await look?.(order))
    if (!now) return undefined
    const id = now.find((one) => !before.includes(one))
    if (id === undefined) return null
    removeStorage(key)
    settleWish(number)
    return { id, order }
  }

  /** Gives nothing when it isn't known how it went; the user has been told then. */
  async function fulfil(order: Order): Promise<End<Order, Data> | undefined> {
    let wish = recall(order)
    if (wish) {
      const found = await find(wish)
      if (found === undefined) return say(texts.unknown)
      if (found && (!isApart || isSame(wish.order, order))) return found
    }
    if (!wish || !isSame(wish.order, order)) {
      const { username } = user.value ?? {}
      wish = { username, at: Date.now(), order, before: await look?.(order) }
      if (look && !wish.before && !isAnswered.value) return say(texts.offline)
    }
    keep(wish)
    const reply = await send(order)
    if (!reply.isLost) {
      removeStorage(key)
      if (!reply.ok) return { refusal: reply }
      const { id, brand_order_id = reply.brand_order_id } = reply.data ?? {}
      const { data, message } = reply
      return { id: String(id ?? brand_order_id ?? ''), order, data, message }
    }
    keep({ ...wish, number: reply.wish })
    const found = await find({ ...wish, number: reply.wish })
    return found ?? say(found === null ? texts.failed : texts.unknown)
  }

  function say(text: string): undefined {
    if (!isGone.value) showToast(text)
  }

  /** Ends as soon as the page is on screen, or gone. */
  async function untilBack(): Promise<void> {
    if (isShown.value || isGone.value) return
    await new Promise<void>((resolve) => {
      const stop = watch([isShown, isGone], () => (stop(), resolve()), { flush: 'sync' })
    })
  }

  /** Opens what follows an order as soon as the page is on screen; who has left it reads a note. */
  async function follow(next: () => Promise<unknown>, note: string): Promise<void> {
    await untilBack()
    if (isGone.value) showToast(note)
    else await next()
  }

  return { fulfil, follow, untilBack, isGone }
}

function isSame(one: unknown, other: unknown): boolean {
  return JSON.stringify(one) === JSON.stringify(other)
}
