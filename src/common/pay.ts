import { isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { ask, tell } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { paidCode, type PaymentResult, payWithAlipay } from '@/platform/payment'
import { askService } from './askService'
import { signed } from './who'

declare module '@/platform/events' {
  interface AppEvents {
    /** the service has marked the order paid */
    mallorder: { msg: true; id: string }
    /** the payment sheet of an order with `ispay` has ended, paid or not */
    ispay: object
    /** a home-service order has been paid */
    homeService: object
    /** an order can't be paid since its group buy is over: it was paid from the records, … */
    ptover: object
    /** … by someone who joined the group, … */
    ptlist: object
    /** … or by the one who started it */
    ktlist: object
  }
}

/** An order that the service has taken. Callers may pass more than this. */
export interface PayableOrder {
  /** the order number */
  idd: string
  title: string
  /** in yuan */
  rmb: number | string
  username: string
  /** 2: `order_type` counts, and Alipay's code comes in its other place */
  paytype?: number | string
  /** 1 a mall order, 2 a home-service order */
  order_type?: number | string
  /** what a cart order has to take out of the cart */
  key?: string
  ispay?: boolean
  /** whether it is paid from the records tab */
  jilu?: number | boolean
  /** the group that the buyer joins; empty when they start one */
  cid?: string
}

const groupIsOver = '抱歉，该拼团已结束。'
const notUpdated = '订单状态更新失败，请联系客服!'

/**
 * `unclear`: the money may have gone, but the order isn't marked paid yet. `refused`: the service
 * doesn't let the order be paid, for instance since its group buy is over.
 */
export type PaymentEnd = 'paid' | 'unpaid' | 'unclear' | 'refused'

/**
 * Lets the user pay an order, and tells the caller how it ended once the user has read the dialogs
 * about it. Other pages learn of it by the events above.
 */
export async function pay(order: PayableOrder): Promise<PaymentEnd> {
  if (Number(order.rmb) === 0) return markPaid(order)

  const { idd: out_trade_no, title: subject, rmb: total_amount, order_type = 1 } = order
  const request: Values = { subject, out_trade_no, total_amount, version: '2' }
  if (isTyped(order)) request.order_type = order_type
  const authorization = await askAbout<{ sign: string }>('alisign/get_sign', request, false)
  if (!authorization.ok) return explainRefusal(order, authorization.message)

  const result = await payWithAlipay(authorization.data?.sign ?? '').catch(() => undefined)
  const ending = result ? settle(order, result) : say('支付失败！', 'unpaid')
  if (order.ispay) emit('ispay', {})
  return ending
}

function isTyped({ paytype }: PayableOrder): boolean {
  return isCode(paytype, 2)
}

/** Alipay took the money, or believes so. */
async function settle(order: PayableOrder, result: PaymentResult): Promise<PaymentEnd> {
  if (isTyped(order) && !isCode(order.order_type ?? 1, 1)) {
    emit('homeService', {})
    return 'paid'
  }
  const code = isTyped(order) ? result.data?.code : result.code
  return isCode(code, paidCode) ? markPaid(order) : queryTrade(order)
}

async function queryTrade(order: PayableOrder): Promise<PaymentEnd> {
  const { idd } = order
  const query = { out_trade_no: idd }
  const { data } = await askAbout<{ trade_status: string }>('alisign/tradequery', query)
  if (!data) return say(notUpdated, 'unclear')
  if (['TRADE_SUCCESS', 'TRADE_FINISHED'].includes(data.trade_status)) return markPaid(order)

  const news = { ...signed(), merchant_id: '1', gid: idd, type: 'mall_order_unpaid' }
  void askAbout('mall/sendordermessage', news)
  return say('支付失败!', 'unpaid')
}

async function markPaid({ idd, key = '', username }: PayableOrder): Promise<PaymentEnd> {
  const { ok } = await askAbout('mall/pay', { id: idd, key, buyer: username, version: '1' })
  if (!ok) return say(notUpdated, 'unclear')
  emit('mallorder', { msg: true, id: idd })
  return 'paid'
}

/** The service doesn't let the order be paid. */
async function explainRefusal({ jilu, cid }: PayableOrder, message?: string): Promise<PaymentEnd> {
  if (!message) return 'refused'
  if (message !== groupIsOver) return say(message, 'refused')
  await ask(message, { cancel: '我知道了' })
  if (isCode(jilu, 1)) emit('ptover', {})
  else emit(cid === '' ? 'ktlist' : 'ptlist', {})
  return 'refused'
}

async function say(text: string, end: PaymentEnd): Promise<PaymentEnd> {
  await tell(text)
  return end
}

function askAbout<Data>(endpoint: string, values: Values, anywhere = true) {
  return askService<Data>(endpoint, values, { loading: '加载中', refusal: false, anywhere })
}
