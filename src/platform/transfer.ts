import { present } from './sheets'
import { tellService } from './tellService'

/** What WeChat needs to know of money that somebody sends to its user. */
export interface MerchantTransfer {
  mchId: string
  appId: string
  package: string
}

/**
 * Lets the user accept money in WeChat: true when they did, false when they refused it. Without
 * either, the service knows whether the money has moved.
 */
export function requestMerchantTransfer(transfer: MerchantTransfer): Promise<boolean | undefined> {
  return present<boolean | undefined>(() => import('./TransferSheet.vue'), { transfer })
}

/** WeChat moves the money, and tells the service by itself; that refuses what is over. */
export function moveMoney(transfer: MerchantTransfer): Promise<boolean | undefined> {
  return tellService('/weixin/transfer', transfer.package)
}
