/*
 * Shows one home service order, asked for by the orderId in the page's query, and lets the user
 * cancel or pay for it. The loaded answer feeds info and status, and the heading and the flags for
 * the buttons are computed from these. Neither cancelling nor paying changes that state by itself:
 * both load the order again afterwards, as the homeService event does. serviceSteps stands apart
 * and turns a status into the five steps of the progress row.
 */
import { computed } from 'vue'
import { type Code, isCode, type UnreadList } from '@rules/codes'
import { serviceStatus } from '@rules/homeServices'
import { askPart, askService } from '@/common/askService'
import { renewNumbers } from '@/common/openWishes'
import { isPayable, payService } from '@/common/trade/homeServices'
import { useBusy } from '@/common/useBusy'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { signed, who } from '@/common/who'
import { ask } from '@/platform/dialogs'
import { listen } from '@/platform/events'
import { usePage } from '@/platform/page'

interface Detail {
  orderInfo: {
    order_status: Code
    status_txt: string
    qln_pay_status: Code
    sku_title: string
    reserve_time: string
    user_address: string
    user_mobile: string
    user_order_remark: string
    show_pay_status_txt: string
    show_pay_price: Code
    true_price: Code
    order_trade_no: string
    created_at: string
  }
  /** the merchant that took the order */
  poiInfo?: {
    poi_cover?: string
    poi_title?: string
    poi_address?: string
    store_mobile?: string
  }
  orderLog?: UnreadList<{ log_title: string; updated_at: string }>
}

const { sent, accepted, done, cancelled } = serviceStatus

const headings: Record<number, string> = {
  [sent]: '正在邀请商家接单',
  [accepted]: '商家已接单，将与您电话联系，请注意接听！客服全程跟进，请在服务完成后付款！',
  [done]: '订单已完成!',
  [cancelled]: '欢迎下次使用！',
}

/** The way of an order: names, pictures, and which are lit in a state. */
export function serviceSteps(status: number) {
  const isKnown = status in headings
  const isOver = status === cancelled
  // A done order also counts as taken, so done lights all five steps and accepted the first three.
  // A cancelled one lights three as well, with 取消 in the place of 服务.
  const isTaken = status === accepted || status === done
  return [
    { name: '下单', picture: 'xiadan', isLit: true },
    { name: '匹配', picture: 'pipei', isLit: isKnown },
    isOver
      ? { name: '取消', picture: 'quxiao', isLit: true }
      : { name: '服务', picture: 'fuwu', isLit: isTaken },
    { name: '结款', picture: 'jiekuan', isLit: status === done },
    { name: '完成', picture: 'wancheng', isLit: status === done },
  ]
}

export function useHomeServiceOrderShow() {
  const { orderId = '' } = usePage().query
  const own = useOwnAnswer(() =>
    askPart<Detail>(
      'housekeep/order_detail',
      { ...who('username'), out_trade_no: orderId },
      { loading: '加载中', byData: true },
    ),
  )
  const { answer: detail, load } = own
  listen('homeService', load)

  const info = computed(() => detail.value?.orderInfo)
  // NaN until the order is there. NaN equals no status and is no key of headings, so the heading
  // stays empty and nothing can be cancelled meanwhile.
  const status = computed(() => Number(info.value?.order_status))

  const { isBusy, once } = useBusy()
  const cancelOrder = once(async () => {
    // Keeping the order ends here, before anything is sent.
    if (!(await ask('取消上门服务？', { confirm: '取消', cancel: '保留' }))) return
    renewNumbers()
    const request = { ...signed('username'), merchant_id: 1, out_trade_no: orderId }
    await askService('housekeep/cancel_order', request)
    // also where the answer got lost, the order tells how it stands
    await load()
  })
  const pay = once(async () => {
    // Without a loaded order there is nothing to hand to payService; the order is loaded again
    // once that call has resolved, whatever it resolved with.
    if (!info.value) return
    await payService(info.value, orderId)
    await load()
  })

  return {
    ...own,
    info,
    status,
    heading: computed(() => headings[status.value] ?? ''),
    /** it was paid and then cancelled all the same */
    isOdd: computed(() => status.value === cancelled && isCode(info.value?.qln_pay_status, 1)),
    canPay: computed(() => Boolean(info.value && isPayable(info.value))),
    canCancel: computed(() => status.value === sent || status.value === accepted),
    isBusy,
    cancelOrder,
    pay,
  }
}
