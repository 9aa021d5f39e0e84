import { computed, ref, shallowRef, watch } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import type { Code } from '@rules/codes'
import { showToast, tell } from '@/platform/dialogs'
import { emit, listen } from '@/platform/events'
import { onHide, usePage } from '@/platform/page'
import { type Query, redirect as replacePage } from '@/platform/pages'
import { askAddresses } from '../account/account'
import type { Reply } from '../askService'
import { loadOnShow } from '../loadOnShow'
import type { PayableOrder } from '../pay'
import { redirect } from '../routes'
import { usePayment } from '../usePayment'
import { useSubmitLock } from '../useSubmitLock'
import { user } from '../user'

declare module '@/platform/events' {
  interface AppEvents {
    /** an order of the mall has been placed */
    getorder: { msg: true }
  }
}

/** What a page orders. */
export interface Checkout {
  /** one for each thing bought, as the service takes them */
  lines: object[]
  /** sends them as a text */
  send: (odatas: string) => Promise<Reply<{ id: Code }>>
  payment: Omit<PayableOrder, 'idd' | 'username'>
}

/**
 * Where an order goes, what the buyer notes, and how it is placed and paid. `prepare` gives what is
 * bought, or nothing while the page can't tell yet; `success` are the values of the page that follows.
 */
export function useCheckout(
  prepare: () => Checkout | undefined | Promise<Checkout | undefined>,
  success: () => Query = () => ({}),
) {
  const { route, query, isShown } = usePage()

  // somebody else may have logged in meanwhile, in another window too: their order starts anew
  let owner = user.value?.username
  watch([() => user.value?.username, isShown], ([username]) => {
    owner ??= username
    if (username !== owner && isShown.value) void replacePage(route, query)
  })

  const address = shallowRef<Address>()
  /** whether the address is that of this visit: the address book may have changed it */
  let isKnown = false
  onHide(() => (isKnown = false))
  const askAddress = loadOnShow(
    async () => (user.value ? askAddresses({ loading: '加载中' }) : []),
    (found) => {
      address.value = defaultAddress(found)
      isKnown = true
    },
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

  /** the number of the order that was placed last */
  let placedId = ''
  const orderAndPay = usePayment()
  const { isBusy, submit } = useSubmitLock()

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
    const { lines, send, payment } = checkout
    const odatas = JSON.stringify(lines)
    let isLost: boolean | undefined
    await orderAndPay(odatas + JSON.stringify(payment), async () => {
      const reply = await send(odatas)
      isLost = reply.isLost
      if (!reply.ok) return undefined
      placedId = String(reply.data?.id)
      emit('getorder', { msg: true })
      return { ...payment, idd: placedId, username: user.value?.username ?? '' }
    })
    return !isLost
  }

  // whoever has gone on to another page meanwhile sees it on the way back
  const isPaid = ref(false)
  listen('mallorder', ({ id }) => {
    if (String(id) === placedId) isPaid.value = true
  })
  watch([isPaid, isShown], () => {
    if (isPaid.value && isShown.value)
      void redirect('/pages/mallsuccess/mallsuccess', { ...success(), id: placedId })
  })

  return { address, content, delivery, isBusy, submit: () => submit(order) }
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
