import { computed, ref } from 'vue'
import type { Code, UnreadList } from '@rules/codes'
import type { Values } from '@rules/signature'
import { coinValue, deduct } from '@rules/topUp'
import { askUserInfo } from '@/common/account/userInfo'
import type { Advertisement } from '@/common/advertisement'
import { askList, askPart, askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { usePagedList } from '@/common/usePagedList'
import { type Purchase, usePayment } from '@/common/usePayment'
import { user } from '@/common/user'
import { signed, who } from '@/common/who'
import { appVersion } from '@/platform/device'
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
  values: Values & { mallid: Code }
}

/** What was ordered for whom; the result page gets the summary. */
interface TopUpOrder extends Purchase, Pick<Product, 'month'> {
  request: Values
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
  const { orderAndPay, follow } = usePayment<TopUpOrder>({
    async send({ request }) {
      const refusal = { title: '温馨提示', cancel: '取消', confirm: '确定' }
      const options = { loading: '正在提交', refusal }
      return askService<{ id: Code }>(`liferecharge/${action}`, request, options)
    },
    isLine: ({ mallid, recharge_mobile }, { request, account }) =>
      String(mallid) === String(request.mallid) && recharge_mobile === account,
    show() {
      tab.value = 1
      void list.refresh()
    },
  })

  /** Orders the chosen product and has it paid. Nothing is ordered before the balance is known. */
  const money = once(async (account: string, onPaid: (order: TopUpOrder) => unknown) => {
    const chosen = product()
    if (lnb.value === undefined) await info()
    if (!chosen || lnb.value === undefined) return
    const { coins, cash } = deduct(lnb.value, chosen.price)
    const values = { method: 'order', amount: coins, integral: cash, buyer: user.value!.username }
    const order = {
      request: { ...signed(), ...values, ...chosen.values },
      payment: { paytype: '3', rmb: cash, title: chosen.title, key: '' },
      coins,
      account,
      month: chosen.month,
      summary: JSON.stringify([chosen.price, account, cash, coins]),
    }
    const end = await orderAndPay(order)
    if (end?.id) await follow(() => onPaid(order), '充值已经付款成功，可在“订单查询”中查看')
    // the coins may have been spent meanwhile
    void info()
  })

  return { lnb, tab, ad: useSlot(slot), list, line, isBusy, money }
}

/** A moment as the records show it: this year's without the year. */
export function shortTime(addtime: string, now = new Date()): string {
  const text = addtime.slice(0, 16)
  return text.startsWith(`${now.getFullYear()}-`) ? text.slice(5) : text
}
