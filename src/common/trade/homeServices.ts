/*
 * Loads the groups of home services, and takes an order for one of them to payment. The groups
 * come through `useAnswer` and are read into a list whenever the answer changes. For an order,
 * `isPayable` decides from its two statuses whether payment is due, and `payService` hands it to
 * `payOrder`.
 */
import { computed } from 'vue'
import { type Code, isCode, type UnreadList } from '@rules/codes'
import { serviceStatus } from '@rules/homeServices'
import { askService } from '@/common/askService'
import { type PaymentEnd, payOrder } from '@/common/pay'
import { readList } from '@/common/readAnswer'
import { useAnswer } from '@/common/useAnswer'
import { user } from '@/common/user'

/** Services of one kind, and the groups in which they are listed. */
interface ServiceCategory {
  id: Code
  spu_title: string
  spu_cover: string
  spu_desc: string
}
interface ServiceGroup {
  id: Code
  spu_title: string
  _child: UnreadList<ServiceCategory>
}

/** All services, which are asked for at once. */
export function useServiceGroups() {
  // `answer` is held back, so that callers get the list in `groups` and the rest of what
  // `useAnswer` returns as it is.
  const { answer, ...asked } = useAnswer<UnreadList<ServiceGroup>>(() =>
    askService('housekeep/spu_list', {}, { refusal: false, byData: true }),
  )
  return { groups: computed(() => readList(answer.value)), ...asked }
}

/** An order as the list of them tells it. */
export interface ServiceOrder {
  out_trade_no: Code
  order_status: Code
  status_txt: string
  qln_pay_status: Code
  sku_cover: string
  sku_title: string
  reserve_date: string
  address: string
  mobile: string
  true_price: Code
}

interface PayableService {
  order_status: Code
  /** "0" until it is paid */
  qln_pay_status: Code
  true_price: Code
  sku_title: string
}

/**
 * Both must hold: an accepted order that is already paid isn't payable, nor is an unpaid one in
 * another status.
 */
export function isPayable({ order_status, qln_pay_status }: PayableService): boolean {
  return isCode(order_status, serviceStatus.accepted) && isCode(qln_pay_status, 0)
}

/**
 * Doesn't look at the statuses, which `isPayable` tells; the result is whatever end `payOrder`
 * reports.
 */
export function payService(
  { true_price, sku_title }: PayableService,
  id: Code,
): Promise<PaymentEnd> {
  return payOrder({
    paytype: 2,
    order_type: 2,
    rmb: true_price,
    title: sku_title,
    idd: String(id),
    username: user.value?.username ?? '',
    jilu: false,
  })
}
