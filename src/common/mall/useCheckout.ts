import { computed, ref, shallowRef, watch } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import type { Code } from '@rules/codes'
import type { Values } from '@rules/signature'
import { showLoading, showToast, tell } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { isReturn, onHide, onShow, usePage } from '@/platform/page'
import { type Query, redirect as replacePage } from '@/platform/pages'
import { askAddresses } from '../account/account'
import { askService, type Options as AskOptions, type Reply } from '../askService'
import { loadOnShow } from '../loadOnShow'
import { onBookChanged } from '../pickup/chosenAddress'
import { axPay } from '../request'
import { open, redirect } from '../routes'
import { type Purchase, usePayment } from '../usePayment'
import { useSubmitLock } from '../useSubmitLock'
import { user } from '../user'

declare module '@/platform/events' {
  interface AppEvents {
    /** an order of the mall has been placed */
    getorder: { msg: true }
  }
}

/** What a page orders. */
interface Checkout extends Purchase {
  /** one for each thing bought, as the service takes them */
  lines: { itemid: Code; number: Code }[]
  /** what is said beside them */
  values: Values
  /** what the page that follows shows */
  success?: Query
}

interface Options {
  /** what the buyer has to have seen, beside the address */
  lookUps: ReturnType<typeof loadOnShow>[]
  /** gives what is bought, or nothing where the page has said what is wrong */
  prepare: () => Checkout | undefined | Promise<Checkout | undefined>
  /** sends the lines, as a text, and what is said beside them; `axPay` signs these when not given */
  send?: (odatas: string, values: Values) => Promise<Reply<{ id: Code }>>
  onPlaced?: (id: string) => unknown
}

const paidNote = '付款成功，可在“记录”中查看'

/** Where an order goes, what the buyer notes, and how it is placed and paid. */
export function useCheckout({
  lookUps,
  prepare,
  send = (data, values) => {
    const extra = `${buyer()}&action=order`
    return askService('mall/', { ...values, data, extra }, { send: axPay, loading: '加载中' })
  },
  onPlaced,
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
  const askAddress = loadOnShow(
    async () => (user.value ? askAddresses({}) : []),
    (found) => (address.value = defaultAddress(found) ?? null),
    () => (address.value = undefined),
  )
  onBookChanged(askAddress)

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

  const { orderAndPay, follow } = usePayment<Checkout>({
    send: ({ lines, values }) => send(JSON.stringify(lines), values),
    onPlaced(id) {
      emit('getorder', { msg: true })
      onPlaced?.(id)
    },
    isLine: ({ mallid, number }, { lines: [first] }) =>
      String(mallid) === String(first.itemid) && Number(number) === Number(first.number),
    sharedName: 'goods',
    show: (itemid) => open('/pages/mallordershow/mallordershow', { itemid }),
  })
  const { isBusy, submit } = useSubmitLock()
  /** nothing is ordered until the buyer sees where it goes and what it costs */
  const isWaiting = computed(() => [askAddress, ...lookUps].some((ask) => ask.isLoading.value))
  /** whether the buyer is back in the app and hasn't tapped yet: nothing covers what they read */
  let hasReturned = false
  onShow(() => (hasReturned = isReturn))
  // the next visit asks before it gets here
  onHide(() => (hasReturned = false))
  const showsLoading = () => isShown.value && isWaiting.value && !hasReturned
  watch(showsLoading, (shows, _, onCleanup) => shows && onCleanup(showLoading()), {
    immediate: true,
  })

  /**
   * Asks what makes the order cheaper. Whoever is refused pays without it; but a refusal to who comes
   * back to the app is no answer: what they have chosen stays, and the next tap asks again.
   */
  async function askSavings<Data>(
    endpoint: string,
    values: Values,
    options: AskOptions,
  ): Promise<Reply<Data>> {
    if (!isReturn && !hasReturned) return askService<Data>(endpoint, values, options)
    const reply = await askService<Data>(endpoint, values, { ...options, refusal: false })
    return reply.ok ? reply : { ...reply, isLost: true }
  }

  /** Asks again for what hadn't come. The buyer looks at it before the next tap orders anything. */
  async function lookAgain(): Promise<boolean> {
    const missing = [askAddress, ...lookUps].filter((ask) => ask.isMissing())
    if (!missing.length) return false
    await Promise.all(missing.map((ask) => ask()))
    showToast('刚才没有查到最新信息，请核对后再试')
    return true
  }

  /** Gives whether the button may open at once. */
  async function order(): Promise<boolean> {
    hasReturned = false
    if (await lookAgain()) return true
    const { truename, mobile, address: street } = address.value ?? {}
    if (!truename || !mobile || !street) {
      await tell('请完善收货信息')
      return true
    }
    const checkout = await prepare()
    if (!checkout) return true
    const end = await orderAndPay(checkout)
    if (end?.id) {
      const next = { ...checkout.success, id: end.id }
      await follow(() => redirect('/pages/mallsuccess/mallsuccess', next), paidNote)
    }
    return Boolean(end)
  }

  return {
    address,
    content,
    delivery,
    askSavings,
    isBusy: computed(() => isBusy.value || isWaiting.value),
    submit: () => submit(order),
  }
}

/** What follows the signature of an order: who buys, proved by the login token. */
export function buyer(): string {
  const { username = '', token = '' } = user.value ?? {}
  return `buyer=${encodeURIComponent(username)}&token=${token}`
}
