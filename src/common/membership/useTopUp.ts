import { computed, ref } from 'vue'
import type { Code, UnreadList } from '@rules/codes'
import { coinValue, deduct } from '@rules/topUp'
import { askUserInfo } from '@/common/account/userInfo'
import type { Advertisement } from '@/common/advertisement'
import { askList, askPart, askService } from '@/common/askService'
import type { PayableOrder } from '@/common/pay'
import { readList } from '@/common/readAnswer'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { usePagedList } from '@/common/usePagedList'
import { usePayment } from '@/common/usePayment'
import { user } from '@/common/user'
import { signed, who } from '@/common/who'
import { appVersion } from '@/platform/device'
import { tell } from '@/platform/dialogs'
import { onShow } from '@/platform/page'

/** A top-up that was paid for. */
export interface TopUpRecord {
  title: string
  sku_title?: string
  recharge_mobile: string
  /** yuan, and coins */
  integral: Code
  amount: Code
  /** "2" on its way, "3" arrived, "6" paid back */
  status: Code
  addtime: string
  thumb?: string
}

interface Product {
  /** in yuan */
  price: number
  title: string
  /** how long a membership lasts */
  month?: string
  /** what its order says beside the common values */
  values: Record<string, string | number>
}

/** What was ordered for whom; the result page gets the summary. */
interface TopUpOrder extends PayableOrder, Pick<Product, 'month'> {
  account: string
  summary: string
}

interface Options {
  action: 'mobilerecharge' | 'videorecharge'
  /** which records are listed, and which slot advertises */
  records: 'charge' | 'video'
  slot: string | number
  product: () => Product | undefined
}

/** The banner of a slot, asked for at each show. */
export function useSlot(adid: string | number, more: Record<string, string> = {}) {
  const { answer } = useFreshAnswer(async () => {
    const appversion = appVersion.replaceAll('.', '')
    const request = { ...who('app', 'username'), appversion, adid, ...more }
    const found = await askPart<{ ad?: UnreadList<Advertisement> }>('news/list', request)
    return found && readList(found.ad)
  })
  return computed(() => answer.value ?? [])
}

/** What the pages have in common that sell credit for coins and money. */
export function useTopUp({ action, records, slot, product }: Options) {
  const tab = ref(0)
  /** the coins; unknown until the service says */
  const { answer: lnb, load: info } = useOwnAnswer(async () => {
    const found = await askUserInfo()
    return found && (Number(found.credit) || 0)
  })

  const list = usePagedList<TopUpRecord>((page) =>
    askList('liferecharge/mobilerecharge', {
      ...signed(),
      buyer: user.value!.username,
      method: 'list',
      page,
      type: records,
      version: '2',
    }),
  )
  onShow(() => {
    if (user.value) void list.refresh()
  })

  /** What coins take off the chosen product, or could take off any. */
  const line = computed(() => {
    // it keeps its place until the balance is known
    if (user.value && lnb.value === undefined) return '\u00A0'
    const balance = lnb.value ?? 0
    const chosen = product()
    const whole = records === 'charge' ? balance - (balance % 8) : balance
    const coins = chosen ? deduct(balance, chosen.price).coins : whole
    if (balance < 8) return '当前鹭鸟币数量不足以抵扣'
    return `${coins}鹭鸟币抵扣${coinValue(coins)}元`
  })

  const { isBusy, once } = useBusy()
  const orderAndPay = usePayment<TopUpOrder>()

  /**
   * Orders the chosen product and has it paid; what was paid may be an earlier order. Nothing is
   * ordered before the balance is known.
   */
  const money = once(async (account: string, onPaid: (order: TopUpOrder) => unknown) => {
    const chosen = product()
    if (lnb.value === undefined) await info()
    if (!chosen || lnb.value === undefined) return
    const { coins, cash } = deduct(lnb.value, chosen.price)
    const username = user.value!.username
    const values = { method: 'order', amount: coins, integral: cash, buyer: username }
    const request = { ...signed(), ...values, ...chosen.values }
    const payment = await orderAndPay(JSON.stringify(request), async () => {
      const options = { loading: '正在提交', refusal: { title: '温馨提示', cancel: '取消' } }
      const reply = await askService<{ id: Code }>(`liferecharge/${action}`, request, options)
      if (!reply.ok) return undefined
      const summary = JSON.stringify([chosen.price, account, cash, coins])
      const { title, month } = chosen
      const about = { title, month, account, summary }
      return { paytype: '3', rmb: cash, username, key: '', idd: String(reply.data?.id), ...about }
    })
    if (payment?.end === 'paid') {
      const isEarlier = nameOf(payment.order) !== nameOf({ ...chosen, account })
      if (isEarlier) await tell('您上一笔充值已经付款成功，这次选的还没有充值')
      await onPaid(payment.order)
    }
    // the coins may have been spent meanwhile
    void info()
  })

  return { lnb, tab, ad: useSlot(slot), list, line, isBusy, money }
}

const nameOf = ({ account, title, month }: Pick<TopUpOrder, 'account' | 'title' | 'month'>) =>
  [account, title, month].join()

/** A moment as the records show it: this year's without the year. */
export function shortTime(addtime: string, now = new Date()): string {
  const text = addtime.slice(0, 16)
  return text.startsWith(`${now.getFullYear()}-`) ? text.slice(5) : text
}
