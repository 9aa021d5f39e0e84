import { computed, ref, shallowRef, watch } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { type Code, isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { showToast, tell } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { onHide, usePage } from '@/platform/page'
import { type Query, redirect as replacePage } from '@/platform/pages'
import { askAddresses } from '../account/account'
import { askService, type Reply } from '../askService'
import { loadOnShow } from '../loadOnShow'
import type { PayableOrder } from '../pay'
import { axPay } from '../request'
import { redirect } from '../routes'
import { usePayment } from '../usePayment'
import { useSubmitLock } from '../useSubmitLock'
import { user } from '../user'
import { useWish } from '../useWish'
import { askPlacedLines } from './placedOrders'

declare module '@/platform/events' {
  interface AppEvents {
    /** an order of the mall has been placed */
    getorder: { msg: true }
  }
}

/** What a page orders. */
interface Checkout {
  /** one for each thing bought, as the service takes them */
  lines: { itemid: Code; number: Code }[]
  /** what is said beside them */
  values: Values
  payment: Omit<PayableOrder, 'idd' | 'username'>
}

interface Options {
  /** gives what is bought, or nothing while the page can't tell yet */
  prepare: () => Checkout | undefined | Promise<Checkout | undefined>
  /** sends the lines, as a text, and what is said beside them; `axPay` signs these when not given */
  send?: (odatas: string, values: Values) => Promise<Reply<{ id: Code }>>
  onPlaced?: (id: string) => unknown
  /** the values of the page that follows */
  success?: () => Query
}

/** An order counts also when its page was left meanwhile. */
export const placing = { loading: '加载中', anywhere: true }

/** Where an order goes, what the buyer notes, and how it is placed and paid. */
export function useCheckout({
  prepare,
  send = (data, values) => {
    const extra = `${buyer()}&action=order`
    return askService('mall/', { ...values, data, extra }, { send: axPay, ...placing })
  },
  onPlaced,
  success = () => ({}),
}: Options) {
  const { route, query, isShown } = usePage()

  // somebody else may have logged in meanwhile, in another window too: their order starts anew
  let owner = user.value?.username
  watch([() => user.value?.username, isShown], ([username]) => {
    owner ??= username
    if (username !== owner && isShown.value) void replacePage(route, query)
  })

  /** `null`: there is none; nothing: not known yet */
  const address = shallowRef<Address | null>()
  /** whether the address is that of this visit: the address book may have changed it */
  let isKnown = false
  onHide(() => (isKnown = false))
  const askAddress = loadOnShow(
    async () => (user.value ? askAddresses({ loading: '加载中' }) : []),
    (found) => {
      address.value = defaultAddress(found) ?? null
      isKnown = true
    },
    () => (address.value = undefined),
  )

  const note = ref('')
  const content = computed({
    get: () => note.value,
    set: (text) => (note.value = text.replace(/['"]/g, '')),
  })

  /** The fields of a line that say where it goes. */
  function delivery() {
    const { truename, mobile, province, city, district, address: street } = address.value!
    return {
      fee_name: '申通快递',
      buyer_name: truename,
      buyer_address: province + city + district + street,
      buyer_postcode: '0000000',
      buyer_mobile: mobile,
    }
  }

  const { fulfil } = useWish<Checkout, { id: Code }>({
    send: ({ lines, values }) => send(JSON.stringify(lines), values),
    look: findOrders,
    // what was ordered before waits among the records to be paid
    isApart: true,
  })

  /** Gives the number of the order, or nothing when it wasn't placed; `undefined` when nobody knows. */
  async function place(wanted: Checkout): Promise<string | undefined> {
    const end = await fulfil(wanted)
    if (!end) return undefined
    if ('refusal' in end) return ''
    emit('getorder', { msg: true })
    return end.id
  }

  /** the order that was paid: maybe an earlier one, whose payment wasn't known to have come */
  const paidId = ref('')
  const orderAndPay = usePayment()
  const { isBusy, submit } = useSubmitLock()

  /** how many questions about the price wait for their answer: nothing is ordered until then */
  const asking = ref(0)
  async function track(ask: () => Promise<void>): Promise<void> {
    asking.value++
    await ask().finally(() => asking.value--)
  }

  /** Gives whether the button may open at once. */
  async function order(): Promise<boolean> {
    if (!isKnown) await askAddress()
    if (!isKnown) return true
    const { truename, mobile, address: street } = address.value ?? {}
    if (!truename || !mobile || !street) {
      await tell('请完善收货信息')
      return true
    }
    const checkout = await prepare()
    if (!checkout) return true
    let idd: string | undefined = ''
    const placed = await orderAndPay(JSON.stringify(checkout), async () => {
      idd = await place(checkout)
      if (!idd) return undefined
      onPlaced?.(idd)
      return { ...checkout.payment, idd, username: user.value?.username ?? '' }
    })
    if (placed?.end === 'paid') paidId.value = placed.order.idd
    return idd !== undefined
  }

  // whoever has gone on to another page meanwhile sees it on the way back
  watch([paidId, isShown], ([id]) => {
    if (id && isShown.value) void redirect('/pages/mallsuccess/mallsuccess', { ...success(), id })
  })

  return {
    address,
    content,
    delivery,
    track,
    isBusy: computed(() => isBusy.value || asking.value > 0),
    submit: () => submit(order),
  }
}

/** The numbers of the user's latest orders that may be this one: a new one stands first. */
async function findOrders({ lines }: Checkout): Promise<string[] | undefined> {
  const [{ itemid, number }] = lines
  const found = await askPlacedLines()
  return found
    ?.filter(
      (line) =>
        String(line.mallid) === String(itemid) &&
        Number(line.number) === Number(number) &&
        // one that was closed can't be paid any more
        !isCode(line.status, 8),
    )
    .map(({ gid }) => String(gid))
}

/** Says why a tap hasn't placed the order: the buyer looks at what was asked for again first. */
export function askToLookAgain(): undefined {
  showToast('刚才没有查到最新价格，请核对后再试')
}

/** What follows the signature of an order: who buys, proved by the login token. */
export function buyer(): string {
  const { username = '', token = '' } = user.value ?? {}
  return `buyer=${encodeURIComponent(username)}&token=${token}`
}
