import { groupIsOver } from '@rules/answers'
import { isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { ask, tell } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { paidCode, type PaymentResult, payWithAlipay } from '@/platform/payment'
import { askService, type Reply } from './askService'
import { forgetOrder } from './openWishes'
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

/**
 * `unclear`: the money may have gone, and nobody could say so yet: the order may neither be placed
 * anew nor count as paid. `unpaid`: it can be paid again, unless the service has said why not.
 */
export type PaymentEnd = 'paid' | 'unpaid' | 'unclear'

/**
 * Lets the user pay an order, and tells the caller how it ended once the user has read the dialogs
 * about it. Other pages learn of it by the events above. It may be called again for the same order
 * until that is paid, and finds out whether it was paid already. `onCharge` runs before anything can
 * be taken from the user.
 */
export async function payOrder(order: PayableOrder, onCharge?: () => void): Promise<PaymentEnd> {
  const end = await charge(order, onCharge)
  if (end === 'paid') forgetOrder(order.idd)
  return end
}

async function charge(order: PayableOrder, onCharge?: () => void): Promise<PaymentEnd> {
  if (isFree(order)) {
    onCharge?.()
    return markPaid(order)
  }

  const { idd: out_trade_no, title: subject, rmb: total_amount, order_type = 1 } = order
  const request: Values = { subject, out_trade_no, total_amount, version: '2' }
  if (isTyped(order)) request.order_type = order_type
  const authorization = await askAbout<{ sign: string }>('alisign/get_sign', request, false)
  if (authorization.isLost) return 'unpaid'
  if (!authorization.ok) return explainRefusal(order, authorization.message)

  onCharge?.()
  const result = await payWithAlipay(authorization.data?.sign ?? '').catch(() => undefined)
  const ending = result ? settle(order, result) : say(notPaid, 'unpaid')
  if (order.ispay) emit('ispay', {})
  return ending
}

/** Whether coins alone pay it. */
export function isFree({ rmb }: Pick<PayableOrder, 'rmb'>): boolean {
  return Number(rmb) === 0
}

function isTyped({ paytype }: PayableOrder): boolean {
  return isCode(paytype, 2)
}

function isHomeService(order: PayableOrder): boolean {
  return isTyped(order) && !isCode(order.order_type ?? 1, 1)
}

/** Alipay took the money, or doesn't know. */
async function settle(order: PayableOrder, result: PaymentResult): Promise<PaymentEnd> {
  const code = isTyped(order) ? result.data?.code : result.code
  if (isCode(code, paidCode)) return complete(order)

  const trade = await askUntilKnown(() => askTrade(order))
  if (isTaken(trade)) return complete(order)
  if (trade.isLost) return 'unclear'
  if (!trade.data) return say(notUpdated, 'unclear')
  if (!isHomeService(order)) {
    const news = { ...signed(), merchant_id: '1', gid: order.idd, type: 'mall_order_unpaid' }
    void askAbout('mall/sendordermessage', news)
  }
  return say('支付失败!', 'unpaid')
}

/** Finds out whether Alipay has taken the money for an order, which is marked paid then. */
export async function checkPayment(order: PayableOrder): Promise<PaymentEnd> {
  const trade = await askTrade(order)
  if (isTaken(trade)) return complete(order)
  return trade.data ? 'unpaid' : 'unclear'
}

interface Trade {
  trade_status: string
}

/** What Alipay has told the service of an order. */
const askTrade = ({ idd }: PayableOrder) =>
  askAbout<Trade>('alisign/tradequery', { out_trade_no: idd })

const isTaken = ({ data }: Reply<Trade>) =>
  ['TRADE_SUCCESS', 'TRADE_FINISHED'].includes(data?.trade_status ?? '')

/** The money of an order has come. */
async function complete(order: PayableOrder): Promise<PaymentEnd> {
  if (!isHomeService(order)) return markPaid(order)
  emit('homeService', {})
  return 'paid'
}

/** the mall's orders that were paid since the app has started */
const paid = new Set<string>()
export const wasPaid = (id: string) => paid.has(id)

async function markPaid(order: PayableOrder): Promise<PaymentEnd> {
  const { idd, key = '', username } = order
  const request = { id: idd, key, buyer: username, version: '1' }
  const { ok, isLost, message } = await askUntilKnown(() => askAbout('mall/pay', request))
  if (isLost) return 'unclear'
  // nothing has been taken yet, and the service says why it takes no coins
  if (!ok && message && isFree(order)) return say(message, 'unpaid')
  if (!ok) return say(notUpdated, isFree(order) ? 'unpaid' : 'unclear')
  paid.add(String(idd))
  emit('mallorder', { msg: true, id: idd })
  return 'paid'
}

/** The service doesn't let the order be paid: maybe since it is paid, after an answer got lost. */
async function explainRefusal(order: PayableOrder, message = notPaid): Promise<PaymentEnd> {
  const trade = await askUntilKnown(() => askTrade(order))
  if (isTaken(trade)) return complete(order)
  if (trade.isLost) return 'unclear'
  if (message !== groupIsOver) return say(message, 'unpaid')
  await ask(message, { cancel: '我知道了' })
  if (isCode(order.jilu, 1)) emit('ptover', {})
  else emit(order.cid === '' ? 'ktlist' : 'ptlist', {})
  return 'unpaid'
}

const notUpdated = '订单状态更新失败，请联系客服!'
const notPaid = '支付失败！'

async function say(text: string, end: PaymentEnd): Promise<PaymentEnd> {
  await tell(text)
  return end
}

/** Asks what may be asked again, until an answer comes or the user leaves it for later. */
async function askUntilKnown<Data>(run: () => Promise<Reply<Data>>): Promise<Reply<Data>> {
  const words = { cancel: '稍后再说', confirm: '再查一次' }
  for (;;) {
    const reply = await run()
    if (!reply.isLost || !(await ask('没有收到付款结果，请再查一次', words))) return reply
  }
}

function askAbout<Data>(endpoint: string, values: Values, anywhere = true) {
  return askService<Data>(endpoint, values, { loading: '加载中', refusal: false, anywhere })
}
