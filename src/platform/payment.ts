import { present } from './sheets'
import { tellService } from './tellService'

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

/**
 * Lets the user pay with Alipay; it fails when the payment fails or is cancelled. Without a code
 * nobody knows yet whether the money has gone.
 */
export async function payWithAlipay(orderInfo: string): Promise<PaymentResult> {
  const isPaid = await present<boolean | undefined>(() => import('./PaymentSheet.vue'), {
    orderInfo,
  })
  if (isPaid === false) throw new Error('the order was not paid')
  return isPaid ? { code: paidCode, data: { code: paidCode } } : {}
}

/** Alipay takes the money, and tells the service by itself; nothing when no answer comes. */
export function transferMoney(orderInfo: string): Promise<boolean | undefined> {
  return tellService('/alipay/pay', orderInfo)
}
