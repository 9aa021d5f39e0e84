import { computed, ref, shallowRef, watch } from 'vue'
import { type Code, isOn, type UnreadList } from '@rules/codes'
import { readTime } from '@rules/dates'
import type { Advertisement } from '@/common/advertisement'
import { askList, askPart, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import type { Good } from '@/common/mall/goods'
import { readList } from '@/common/readAnswer'
import { asUser } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { useCountdown } from '@/common/useCountdown'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { usePagedList } from '@/common/usePagedList'
import { changeUser, onOtherUser, user } from '@/common/user'
import { useSmsCode } from '@/common/account/useSmsCode'
import { askCoinPayouts } from '@/common/wallet/cash'
import { usePayout } from '@/common/wallet/usePayout'
import { signed, who } from '@/common/who'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'

export interface CoinCash {
  credit: Code
  /** coins for a yuan */
  credit_to_cash: Code
  /** 0 while nothing was ever withdrawn */
  is_first_record: Code
  /** how often the small amounts can still be taken */
  cash_counts?: Record<string, string>
  has_record_in_review: Code
  is_ban_member: Code
  has_brandorder: boolean
  /** the end of a birthday's better rate; empty for none */
  expire_time: string
  list?: UnreadList<{ passport: string; amount: Code; addtime: string }>
}

/** The amounts on offer: the half yuan only once, in the place of three. */
export const amountsOf = (data?: CoinCash) => [
  isOn(data?.is_first_record) ? 3 : 0.5,
  5,
  10,
  20,
  50,
  100,
]

/** Whether an amount can still be taken. */
export const isLeft = (data: CoinCash | undefined, yuan: number) =>
  Number(data?.cash_counts?.[yuan] ?? 1) !== 0

/** The amount that is chosen at first; of half a yuan and of fifty the service keeps no count. */
export const firstAmount = (data?: CoinCash) =>
  amountsOf(data).find(
    (yuan) => yuan === 0.5 || yuan === 50 || Number(data?.cash_counts?.[yuan] ?? 0) !== 0,
  )!

/** What the button says, and what a tap on it does; nothing where it is closed. */
export function buttonOf(
  data: CoinCash,
  yuan: number,
  channel?: 'wx' | 'qln',
): { text: string; tap?: 'bind' | 'withdraw' } {
  const missing = yuan * Number(data.credit_to_cash) - Number(data.credit)
  if (isOn(data.is_ban_member)) return { text: '账户已被拉黑，请联系客服处理' }
  if (isOn(data.has_record_in_review)) return { text: '提现申请等待审核中...' }
  if (missing > 0) return { text: `还差${missing}个鹭鸟币` }
  if (!isOn(data.has_brandorder) && !isOn(data.is_first_record)) return { text: '未达到提现要求' }
  if (!channel) return { text: '立即提现至支付宝', tap: 'bind' }
  return { text: `立即提现至${channel === 'wx' ? '微信' : '支付宝'}`, tap: 'withdraw' }
}

export function useLnbWithdrawal() {
  const { query, scrollTo } = usePage()
  if (query.from === 'my') setTimeout(() => scrollTo(600), 800)

  const codeflag = ref(false)
  const hasOrderShow = ref(false)
  const chosen = ref<number>()
  const { answer: exchangeData, load: loadData } = useOwnAnswer(() => {
    const request = { ...signed('username', 'auth'), version: 3, merchant_id: 1 }
    return askPart<CoinCash>('credit/exchangeindex', request)
  })
  // an answer of a birthday's last second still has its rate
  const secondsToUsualRate = useCountdown(() => {
    const end = readTime(exchangeData.value?.expire_time)
    return end ? end + 2000 : undefined
  })
  watch(secondsToUsualRate, (left) => {
    if (!left) void loadData()
  })
  // whoever waits for a code has seen another price
  watch(
    () => exchangeData.value?.credit_to_cash,
    () => (codeflag.value = false),
  )
  const { answer: payouts, load: loadRecords } = useOwnAnswer(askCoinPayouts)
  const cashOutList = computed(() => readList(payouts.value?.list))

  /** The user's choice while it can be had. */
  const creMoney = computed(() => {
    const data = exchangeData.value
    const wanted = amountsOf(data).find((yuan) => yuan === chosen.value)
    return wanted && isLeft(data, wanted) ? wanted : firstAmount(data)
  })
  function chooseMoney(yuan: number): void {
    if (isLeft(exchangeData.value, yuan)) chosen.value = yuan
  }

  const payout = usePayout('credit', () => back(), { prefers: 'qln' })
  const button = computed(
    () => exchangeData.value && buttonOf(exchangeData.value, creMoney.value, payout.channel.value),
  )

  const sms = useSmsCode({ waiting: 's重新获取' })
  const hasMobile = computed(() => Boolean(user.value?.mobile))
  onOtherUser(() => {
    codeflag.value = false
    sms.mobile.value = ''
  })
  function tap(): void {
    if (button.value?.tap === 'bind') void payout.offerBinding()
    else if (button.value?.tap !== 'withdraw') return
    else if (!isOn(exchangeData.value!.has_brandorder)) hasOrderShow.value = true
    else {
      sms.mobile.value ||= user.value?.mobile ?? ''
      codeflag.value = true
    }
  }

  const { isBusy, once } = useBusy()
  /** A code proves the number; then the payout goes out. */
  const vcode = once(async () => {
    if (!sms.digits.value || !sms.code.value) return
    // newer figures may come before the code is proved
    const yuan = creMoney.value
    const usedcredit = yuan * Number(exchangeData.value!.credit_to_cash)
    const mobile = sms.digits.value
    const request = { ...signed('username', 'auth'), mobilecode: sms.code.value, mobile }
    const { ok } = await askService('brand/sms_check', request)
    if (!ok) return
    codeflag.value = false
    changeUser({ mobile })
    sms.code.value = ''
    await payout.payOut(yuan, { version: 3, usedcredit, merchant_id: 1 })
    void loadData()
    void loadRecords()
  })

  /** what stands in front of the goods */
  const ad = shallowRef<Advertisement[]>([])
  loadOnShow(
    () => {
      const slot = { adid: 97, channel: globalState.channel, ...who('app', 'username') }
      return askPart<{ ad?: UnreadList<Advertisement> }>('mall/list', slot)
    },
    (found) => (ad.value = readList(found.ad)),
  )
  const goods = usePagedList<Partial<Good>>((page) =>
    askList('mall/list', { ...who('app', 'username'), paytype: 1, page }),
  )

  return {
    exchangeData,
    codeflag,
    hasOrderShow,
    cashOutList,
    creMoney,
    chooseMoney,
    payout,
    button,
    tap,
    sms,
    hasMobile,
    isBusy,
    vcode,
    ad,
    goods,
    login: () => asUser(() => {}),
  }
}
