import { type Code, isCode, type UnreadList } from '@rules/codes'
import { askListPart, askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { useClaim } from '@/common/useClaim'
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
  userdata?: UnreadList<{ username: string; passport: string }>
}

/** Whether won goods wait for an address; a red packet is paid by itself. */
export function needsAddress({ status, prize_type, address_id }: LotteryResult): boolean {
  return isCode(status, 2) && !isCode(prize_type, 2) && !(Number(address_id) > 0)
}

/** A period that was drawn, with how it ended for the user. */
export interface LotteryRecord extends LotteryResult {
  /** 0: the user took no part */
  joinstatus?: Code
  /** of a won prize, 0: it waits for an address, 2: it will be sent, 3: it was sent */
  orderstatus?: Code
}

/** The periods that the user takes part in (0), or those that were drawn (1). */
export async function askLotteryRecords(
  status: 0 | 1,
  page = 1,
): Promise<LotteryRecord[] | undefined> {
  const request = { ...signed('username', 'app'), page, status, version: 3 }
  const found = await askListPart<{ actdata?: UnreadList<LotteryRecord> }>(
    'promotionhighworth/record',
    request,
  )
  return found && readList(found.actdata)
}

interface PrizeClaim {
  /** the period, and the goods */
  actid: Code
  mallid: Code
  to: Recipient
}

/** Has won goods sent to somebody, and tells whether they will be. `version` is the page's own. */
export function useLotteryPrize(version?: number) {
  const claim = useClaim<PrizeClaim>({
    name: 'prize',
    subject: ({ actid }) => `lottery prize ${actid}`,
    send({ to: { name: buyer_name, phone: mobile, address = '' }, ...prize }) {
      const request = {
        ...signed('username', 'auth'),
        ...prize,
        buyer_name,
        mobile,
        ...(version && { version }),
        extra: `address=${encodeURIComponent(address)}`,
      }
      const options = { loading: '', refusal: { title: '温馨提示' } }
      return askService('promotionhighworth/order', request, options)
    },
    async isDone({ actid }) {
      const records = await askLotteryRecords(1)
      const record = records?.find(({ itemid }) => String(itemid) === String(actid))
      return record && isCode(record.status, 3)
    },
  })

  return async ({ itemid: actid, mall_id: mallid }: LotteryResult, to: Recipient) => {
    const isSent = Boolean(await claim({ actid, mallid, to }))
    if (isSent) showToast('提交成功', 'success')
    return isSent
  }
}
