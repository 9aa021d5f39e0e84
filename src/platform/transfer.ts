import { timeLimit } from './request'
import { present } from './sheets'

/** What WeChat needs to know of money that somebody sends to its user. */
export interface MerchantTransfer {
  mchId: string
  appId: string
  package: string
}

/** Lets the user accept money in WeChat, and tells whether they did. */
export function requestMerchantTransfer(transfer: MerchantTransfer): Promise<boolean> {
  return present<boolean>(() => import('./TransferSheet.vue'), { transfer })
}

/** WeChat moves the money; it tells the service by itself. */
export async function moveMoney({ package: body }: MerchantTransfer): Promise<boolean> {
  const call = { method: 'POST', body, signal: timeLimit() }
  const answer = await fetch('/weixin/transfer', call).catch(() => null)
  return answer?.ok ?? false
}
