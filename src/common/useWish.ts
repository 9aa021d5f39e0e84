import type { Code } from '@rules/codes'
import { writeWish } from '@rules/wishes'
import { isAnswered } from '@/platform/connection'
import { ask, showToast, tell } from '@/platform/dialogs'
import { onHide, usePage } from '@/platform/page'
import { randomText } from '@/platform/random'
import { sendAs, wishLasts } from '@/platform/wishes'
import { notDone, type Reply } from './askService'
import { askFor, comesBack, isClosed } from './leaving'
import { forgetWish, keepWish, type Kind, type OpenWish, recallWish } from './openWishes'
import { useFollow } from './useFollow'
import { user } from './user'

/** What the service says of an order that it has taken: its number, under one of its names. */
interface Taken {
  id?: Code
  brand_order_id?: Code
}

/** An entry of a list that may be what was sent. */
export interface Entry {
  id: string
  /** it waits for its payment, or was cancelled or closed; without a state it is done */
  state?: 'unpaid' | 'over'
}

export const toEntry = (id: Code, isOver: boolean): Entry => ({
  id: String(id),
  state: isOver ? 'over' : undefined,
})

/**
 * How it went: it is done, or it was refused. `data` and `message` are missing where the answer got
 * lost. Where it `isEarlier`, an earlier tap has done the same, and this one has sent nothing.
 */
type End<Data> =
  | { id: string; isEarlier?: true; data?: Data; message?: string }
  | { refusal: Reply<unknown> }

interface Options<Order, Data> {
  /** asks before its first `await`, as does `look`: only then what was tapped goes out, and once */
  send: (order: Order) => Promise<Reply<Data> & Taken>
  /**
   * gives all entries that may be this order, old ones too, or nothing when they can't be read; left
   * out where no list shows it
   */
  look?: (order: Order, earlier?: OpenWish<Order>) => Promise<Entry[] | undefined>
  /** an order in words, such as "预约（12月25日，漕溪北路1号）" */
  describe?: (order: Order) => string
  /** what is said to be done with one that the list has, such as "发布" */
  done?: string
  /** where the same may be wanted more than once: what a button says for another one, and where the first is shown */
  more?: { another: string; show: (id: string) => unknown }
  /** where there is never a second one like it: what the list has is this order */
  comesOnce?: true
  /** what it adds to or changes, for `renewNumbers` */
  kind?: Kind
  /** tells the wishes of one page apart */
  name?: string
  /** in place of that, for what can be sent from several pages */
  sharedName?: string
  /** what is changed or claimed, such as "pickup 21": an earlier tap gives way only to one for the same */
  subject?: (order: Order) => string
  /** goes to an address that the user chooses on another page, as does whatever has `more` */
  hasAddress?: boolean
}

/** What is asked of a tap once an answer has come. */
interface Tap {
  counts: () => boolean
  hasLeft: () => boolean
  /** whether somebody else is logged in by now */
  isOthers: () => boolean
}

/** All taps, each with its user and its place or subject, whatever has become of them. */
const taps: { aim: string; order: unknown }[] = []

const texts = {
  offline: '网络不可用，请稍后再试',
  unknown: '没有收到回复，可能已经提交成功，请稍后查看',
}

/**
 * Orders, pays, claims or publishes something once, also when the answer gets lost: the service may
 * have done it all the same, and its list tells. What is found with the same tap is its result. What
 * an earlier tap has left open never stands for what is asked for now: the user is told of it first.
 * An order is plain data.
 */
export function useWish<Order, Data extends Taken = Taken>({
  send,
  look,
  describe = () => '操作',
  done = '成功',
  more,
  comesOnce,
  kind,
  name = '',
  sharedName,
  subject,
  hasAddress = Boolean(more),
}: Options<Order, Data>) {
  const { id: pageId, route } = usePage()
  const { follow } = useFollow()
  const isGone = () => isClosed(pageId)
  const place = sharedName ?? `${route} ${name}`

  let departures = 0
  onHide(() => departures++)

  /**
   * Tells whether the user has looked at another page since, on the way back to this one: what is
   * asked for may be something else by now, such as an order to another address, and takes another
   * tap, which `note` tells. Who has left for good still gets what they have tapped for.
   */
  function watchVisit(note = '刚才的还没有提交，请核对后再试'): () => boolean {
    const visit = departures
    return () => {
      const hasLeft = visit !== departures && !isGone()
      if (hasLeft) showToast(note)
      return hasLeft
    }
  }

  /**
   * Notes a tap, and tells after a look, which may have hung, whether it still counts: not when its
   * user has gone, nor when they have tapped anew, as on the page opened again. What is then not sent
   * is told, unless the same was asked for anew or somebody else would read it.
   */
  function noteTap(order: Order): Tap {
    const author = user.value?.username
    const aim = `${author} ${subject?.(order) ?? place}`
    const count = taps.push({ aim, order })
    const isOthers = () => Boolean(author && user.value) && user.value!.username !== author
    function counts(): boolean {
      const later = taps.slice(count).filter((tap) => tap.aim === aim)
      const isOwn = user.value?.username === author
      if (isOwn && !later.length) return true
      const isRepeated = isOwn && later.some((tap) => isSame(tap.order, order))
      // the later one may sound the same, such as another weight for the same day
      const instead = isOwn ? '，以最后一次为准' : ''
      if (!isRepeated && !isOthers()) showToast(`您之前的${describe(order)}没有提交${instead}`)
      return false
    }
    return { counts, hasLeft: watchVisit(), isOthers }
  }

  /**
   * Gives nothing when it isn't known how it went, or another one isn't wanted; the user has been told
   * then.
   */
  async function fulfil(order: Order): Promise<End<Data> | undefined> {
    const tap = noteTap(order)
    const earlier = recallWish<Order>(place)
    const end = earlier ? await endEarlier(earlier, order, tap) : 'send'
    return end === 'send' ? sendNew(order, tap, earlier) : end
  }

  /**
   * Ends what an earlier tap has left open, and gives how this one ends, or that its order is to be
   * sent. An order that still has to be paid is paid under its number, which can't happen twice.
   */
  async function endEarlier(
    earlier: OpenWish<Order>,
    order: Order,
    { counts, hasLeft }: Tap,
  ): Promise<End<Data> | 'send' | undefined> {
    const found = await find(earlier)
    if (!counts()) return undefined
    const isEqual = isSame(earlier.order, order)
    const unpaid = found === undefined ? earlier.id : found?.state === 'unpaid' && found.id
    if (unpaid && isEqual) return { id: unpaid, isEarlier: true }
    if (hasLeft()) return undefined
    if (isGone()) return void showToast(`这次的${describe(order)}还没有提交`)
    const what = `您之前的${describe(earlier.order)}`
    if (found === undefined) {
      if (!isAnswered.value) return say(texts.offline, order)
      const words = { cancel: '先不提交', confirm: '仍然提交' }
      const isWanted = await ask(`${what}，现在查不到有没有成功。还要再提交吗？`, words)
      return isWanted ? 'send' : undefined
    }
    if (found) {
      forgetWish(place, earlier)
      // another one like it is a new wish
      delete earlier.number
    }
    if (!found || found.state) return 'send'
    if (!more && isEqual) return { id: found.id, isEarlier: true }
    const text = `${what}已经${done}。\n这次的还没有提交。`
    if (!more) {
      await tell(text)
      return undefined
    }
    const isWanted = await ask(text, { cancel: '查看订单', confirm: more.another })
    if (isWanted === false) await more.show(found.id)
    return isWanted ? 'send' : undefined
  }

  /** Sends an order, and where its answer gets lost, looks whether it is there. */
  async function sendNew(
    order: Order,
    tap: Tap,
    earlier?: OpenWish<Order>,
  ): Promise<End<Data> | undefined> {
    const before = (await lookFor(order))?.map(({ id }) => id)
    if (!tap.counts()) return undefined
    if (look && !before && !isAnswered.value) return say(texts.offline, order)
    if (hasAddress && tap.hasLeft()) return undefined
    const wish = { at: Date.now(), order, before, number: numberFor(order, earlier), kind }
    // without a list to look at there is nothing to come back to
    if (look) keepWish(place, wish)
    const run = () => askFor(pageId, () => send(order))
    const reply = await (look ? sendAs(wish.number, run) : run())
    const found = reply.isLost ? await find(wish) : undefined
    // what has become of it is nobody else's matter
    if (tap.isOthers()) return undefined
    if (reply.isLost) {
      if (!found) return say(found === null ? notDone : texts.unknown, order)
      forgetWish(place, wish)
      return { id: found.id }
    }
    forgetWish(place, wish)
    if (!reply.ok) {
      const message = reply.message || notDone
      return (await comesBack(pageId)) ? { refusal: { ...reply, message } } : say(message, order)
    }
    const { id, brand_order_id = reply.brand_order_id } = reply.data ?? {}
    const { data, message } = reply
    return { id: String(id ?? brand_order_id ?? ''), data, message }
  }

  /**
   * While an earlier request for the same may still be on its way, its number keeps it from counting
   * twice; also when it was on its way at the tap, and has been answered since.
   */
  function numberFor(order: Order, earlier?: OpenWish<Order>): string {
    // what waits for its payment by now has no number any more
    const open = [recallWish<Order>(place), earlier].find((one) => one?.number)
    const isOnItsWay = open && open.at > Date.now() - wishLasts && isSame(open.order, order)
    return (isOnItsWay && open.number) || randomText()
  }

  const lookFor = async (order: Order, earlier?: OpenWish<Order>) =>
    askFor(pageId, () => look?.(order, earlier))

  /** What has become of an order: `null` when it isn't there, nothing when that can't be told. */
  async function find(wish: OpenWish<Order>): Promise<Entry | null | undefined> {
    const { id, before = comesOnce && [], order } = wish
    const now = await lookFor(order, wish)
    if (!now || id) return now?.find((one) => one.id === id)
    // where nobody could read the list before, an entry may be older than the order
    if (!before) return now.length ? undefined : null
    return now.find((one) => !before.includes(one.id)) ?? null
  }

  /** Who has left the page reads what it is about, too. */
  function say(text: string, order: Order): undefined {
    showToast(isGone() ? `${describe(order)}：${text}` : text)
  }

  return { place, noteTap, fulfil, follow, watchVisit, isGone }
}

function isSame(one: unknown, other: unknown): boolean {
  return writeWish(one) === writeWish(other)
}
