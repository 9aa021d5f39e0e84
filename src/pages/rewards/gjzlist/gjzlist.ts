import { reactive, toRefs } from 'vue'
import type { Code } from '@rules/codes'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { pointReport } from '@/common/api'
import { askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import type { LotteryPrize } from '@/common/rewards/lottery'
import { type LotteryResult, sendLotteryPrize } from '@/common/rewards/lotteryResult'
import type { Recipient } from '@/common/rewards/recipient'
import { useBusy } from '@/common/useBusy'
import { usePagedList } from '@/common/usePagedList'
import { forgetWithUser, user } from '@/common/user'
import { signed } from '@/common/who'
import { onShow, usePage } from '@/platform/page'

/** A period that was drawn, with how it ended for the user. */
export interface LotteryRecord extends LotteryResult {
  /** 0: the user took no part */
  joinstatus?: Code
  /** of a won prize, 0: it waits for an address, 2: it will be sent, 3: it was sent */
  orderstatus?: Code
}

/** A prize that friends bring for nothing. */
export interface ZeroRecord extends LotteryPrize {
  /** how many friends it takes, and how many have helped */
  zero_invite: Code
  helpnum: Code
  /** 1: no more friends can be asked */
  zero_block?: Code
  statustxt?: string
}

interface ZeroRecords {
  proceed?: ZeroRecord | [] | null
  finish?: ZeroRecord[] | null
}

const nobody = () => ({ name: '', phone: '', address: '' })

export function useGjzlist() {
  const { scrollTo } = usePage()
  pointReport('hw_new_user_unique,hw_old_new_unique,hw_old_new_user_unique')
  useLoginOnce()

  const state = reactive({
    /** the lottery (0), or what friends bring (1) */
    tab: 0,
    /** what the user takes part in now: null is nothing, undefined not known yet */
    wei_list: undefined as LotteryRecord | null | undefined,
    zeroProceedList: undefined as ZeroRecord | null | undefined,
    /** the won prize whose address is asked for */
    win_list: undefined as LotteryRecord | undefined,
    recipient: nobody() as Recipient,
  })
  forgetWithUser(state, () => ({
    wei_list: undefined,
    zeroProceedList: undefined,
    win_list: undefined,
    recipient: nobody(),
  }))

  /** The periods that the user takes part in (0), or those that were drawn (1). */
  async function askRecords(status: 0 | 1, page = 1): Promise<LotteryRecord[] | undefined> {
    if (!user.value) return []
    const answer = await askPart<{ actdata?: LotteryRecord[] | null }>(
      'promotionhighworth/record',
      { ...signed('username', 'app'), page, status, version: 3 },
    )
    return answer && (answer.actdata || [])
  }

  async function askZero(page = 1): Promise<ZeroRecord[] | undefined> {
    if (!user.value) return []
    const request = { ...signed('username', 'app'), ...(page > 1 && { page }) }
    const answer = await askPart<ZeroRecords>('promotionhighworth/zerorecord', request)
    if (!answer) return undefined
    const { proceed, finish } = answer
    if (page === 1) {
      state.zeroProceedList = proceed && !Array.isArray(proceed) ? proceed : null
    }
    return finish || []
  }

  const weiList = loadOnShow(
    () => askRecords(0),
    ([running]) => (state.wei_list = running?.open ? running : null),
  )
  const yi_list = usePagedList((page) => askRecords(1, page), { pageSize: 10 })
  const zeroFinishList = usePagedList(askZero, { pageSize: 10 })
  onShow(() => {
    void yi_list.refresh()
    void zeroFinishList.refresh()
  })

  /** Changes the tab. */
  function ctab(tab: number): void {
    state.tab = tab
    if (tab === 1) return void zeroFinishList.refresh()
    void weiList()
    void yi_list.refresh()
  }

  const winMessage = useBusy().once(async (recipient: Recipient) => {
    if (!(await sendLotteryPrize(state.win_list!, recipient, 2))) return
    state.win_list = undefined
    state.recipient = nobody()
    scrollTo(0)
    void yi_list.refresh()
  })

  return { ...toRefs(state), yi_list, zeroFinishList, ctab, winMessage }
}
