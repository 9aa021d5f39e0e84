import { type Code, isCode } from '@rules/codes'
import { askService } from '@/common/askService'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import type { LotteryPrize } from './lottery'
import type { Recipient } from './recipient'

/** How a period ended for the user. */
export interface LotteryResult extends LotteryPrize {
  mall_id: Code
  /** when it was drawn */
  open: string
  /** 1: not won, 2: won, 3: won and sent, 4: too late for an address */
  status?: Code
  /** 0 or missing without an address */
  address_id?: Code
  truename?: string
  mobile?: string
  address?: string
  /** cards for a later period, as a consolation */
  comfort_reward?: Code
  comfort_reward_value?: Code
  /** who has won */
  userdata?: { username: string; passport: string }[] | null
}

/** Whether won goods wait for an address; a red packet is paid by itself. */
export function needsAddress({ status, prize_type, address_id }: LotteryResult): boolean {
  return isCode(status, 2) && !isCode(prize_type, 2) && !(Number(address_id) > 0)
}

/** Has won goods sent to somebody, and tells whether they will be. `version` is the page's own. */
export async function sendLotteryPrize(
  { itemid: actid, mall_id: mallid }: LotteryResult,
  { name: buyer_name, phone: mobile, address = '' }: Recipient,
  version?: number,
): Promise<boolean> {
  const { ok } = await askService(
    'promotionhighworth/order',
    {
      ...signed('username'),
      actid,
      buyer_name,
      mallid,
      mobile,
      ...(version && { version }),
      extra: `address=${encodeURIComponent(address)}`,
    },
    { loading: '', refusal: { title: '温馨提示' } },
  )
  if (ok) showToast('提交成功', 'success')
  return ok
}
