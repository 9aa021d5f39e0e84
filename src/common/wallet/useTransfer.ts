import { computed } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { askService } from '@/common/askService'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { requestMerchantTransfer } from '@/platform/transfer'
import { askPayouts, type Balance } from './cash'

/** What the service answers to a payout to WeChat, where its user has to accept the money. */
export interface TransferAnswer {
  cashid: string
  package_info: string
  mch_id: string
  appid: string
}

interface Transfer extends TransferAnswer {
  username: string
  /** in yuan */
  amount: Code
  /** in milliseconds since 1970 */
  at: number
}

const day = 86_400_000
const keyOf = (balance: Balance) => `transfer_${balance}`

/** Keeps a transfer until its user has accepted it: without its answer nobody could any more. */
export function keepTransfer(balance: Balance, transfer: Omit<Transfer, 'at'>): void {
  setStorage(keyOf(balance), { ...transfer, at: Date.now() })
}

/**
 * The payout of a balance that waits in WeChat, for a day. `accept` opens it there, and `done` runs
 * when it is over: the money has moved, or has come back.
 */
export function useTransfer(balance: Balance, done: () => unknown) {
  const waiting = computed(() => {
    const kept = getStorage<Transfer>(keyOf(balance))
    const isOwn = kept?.username === user.value?.username
    return kept && isOwn && Date.now() - kept.at < day ? kept : undefined
  })

  async function accept(): Promise<void> {
    const { mch_id: mchId, appid: appId, package_info, ...transfer } = waiting.value!
    const isAccepted = await requestMerchantTransfer({ mchId, appId, package: package_info })
    const isDeclined = isAccepted === false && (await decline(transfer))
    const isPaid = isAccepted || (isDeclined ? false : await lookUp(transfer))
    if (isPaid === undefined) {
      return tell('还没有收款。24小时内可以在这里继续收款，过后会自动退回余额')
    }
    removeStorage(keyOf(balance))
    const text = isDeclined ? '您已拒绝收款，并消耗一次提现次数' : '这笔提现没有收款，已退回余额'
    if (!isPaid) await tell(text, { title: '提交失败', confirm: '确认' })
    await done()
  }

  async function decline({ cashid }: Pick<Transfer, 'cashid'>): Promise<boolean> {
    const request = { ...signed('username', 'auth'), cashid }
    const { ok, data } = await askService('envcash/cancelenv', request, { refusal: false })
    return ok && Boolean(data)
  }

  /** Whether the money has moved, by the newest payout of that amount; nothing while it may still. */
  async function lookUp({ amount }: Pick<Transfer, 'amount'>): Promise<boolean | undefined> {
    const payouts = await askPayouts(balance)
    const payout = payouts?.find((one) => Number(one.amount) === Number(amount))
    return !payout || isCode(payout.status, 0) ? undefined : isCode(payout.status, 3)
  }

  return { waiting, accept }
}
