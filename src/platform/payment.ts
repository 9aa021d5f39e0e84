import { timeLimit } from './request'
import { present } from './sheets'

/** What Alipay says of a payment that went through; phones put the code in either place. */
export interface PaymentResult {
  code?: number
  data?: { code?: number }
}

/** Alipay's code for an order that it knows to be paid. */
export const paidCode = 9000

/** What the trial sheet shows of an order string, the text by which Alipay learns of an order. */
export function readOrder(orderInfo: string): { title: string; amount: string } {
  const values = new URLSearchParams(orderInfo)
  return { title: values.get('subject') ?? '', amount: values.get('total_amount') ?? '' }
}

/** Lets the user pay with Alipay; it fails when the payment fails or is cancelled. */
export async function payWithAlipay(orderInfo: string): Promise<PaymentResult> {
  const isPaid = await present<boolean>(() => import('./PaymentSheet.vue'), { orderInfo })
  if (!isPaid) throw new Error('the order was not paid')
  return { code: paidCode, data: { code: paidCode } }
}

/** Alipay takes the money; it tells the service by itself. */
export async function transferMoney(orderInfo: string): Promise<boolean> {
  const call = { method: 'POST', body: orderInfo, signal: timeLimit() }
  const answer = await fetch('/alipay/pay', call).catch(() => null)
  return answer?.ok ?? false
}
