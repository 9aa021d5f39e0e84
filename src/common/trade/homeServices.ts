import { computed } from 'vue'
import { isCode } from '@rules/codes'
import { askService } from '@/common/askService'
import { type PaymentEnd, payOrder } from '@/common/pay'
import { readList } from '@/common/readAnswer'
import { useAnswer } from '@/common/useAnswer'
import { user } from '@/common/user'

type Id = string | number

/** Services of one kind, and the groups in which they are listed. */
interface ServiceCategory {
  id: Id
  spu_title: string
  spu_cover: string
  spu_desc: string
}
interface ServiceGroup {
  id: Id
  spu_title: string
  _child: ServiceCategory[]
}

/** All services, which are asked for at once. */
export function useServiceGroups() {
  const { answer, ...asked } = useAnswer<ServiceGroup[]>(() =>
    askService('housekeep/spu_list', {}, { refusal: false, byData: true }),
  )
  return { groups: computed(() => readList(answer.value)), ...asked }
}

/** An order as the list of them tells it. */
export interface ServiceOrder {
  out_trade_no: string | number
  order_status: string | number
  status_txt: string
  qln_pay_status: string | number
  sku_cover: string
  sku_title: string
  reserve_date: string
  address: string
  mobile: string
  true_price: string | number
}

/** 1: merchants are asked, 2: one has taken the order, 3: done, -1: cancelled. */
export const serviceStatus = { sent: 1, accepted: 2, done: 3, cancelled: -1 }

interface PayableService {
  order_status: Id
  /** "0" until it is paid */
  qln_pay_status: Id
  true_price: Id
  sku_title: string
}

export function isPayable({ order_status, qln_pay_status }: PayableService): boolean {
  return isCode(order_status, serviceStatus.accepted) && isCode(qln_pay_status, 0)
}

export function payService({ true_price, sku_title }: PayableService, id: Id): Promise<PaymentEnd> {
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
