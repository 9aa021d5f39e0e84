import { reactive, toRefs } from 'vue'
import type { Code, UnreadList } from '@rules/codes'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { pointReport } from '@/common/api'
import { askListPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { readList, readObject } from '@/common/readAnswer'
import type { LotteryPrize } from '@/common/rewards/lottery'
import {
  askLotteryRecords,
  type LotteryRecord,
  useLotteryPrize,
} from '@/common/rewards/lotteryResult'
import type { Recipient } from '@/common/rewards/recipient'
import { useBusy } from '@/common/useBusy'
import { useOwnList } from '@/common/useOwnList'
import { forgetWithUser, user } from '@/common/user'
import { signed } from '@/common/who'
import { onShow, usePage } from '@/platform/page'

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
  proceed?: ZeroRecord | []
  finish?: UnreadList<ZeroRecord>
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

  const askRecords = async (...which: [status: 0 | 1, page?: number]) =>
    user.value ? askLotteryRecords(...which) : ([] as LotteryRecord[])

  async function askZero(page = 1): Promise<ZeroRecord[] | undefined> {
    const request = { ...signed('username', 'app'), ...(page > 1 && { page }) }
    const found = await askListPart<ZeroRecords>('promotionhighworth/zerorecord', request)
    if (found && page === 1) state.zeroProceedList = readObject(found.proceed) ?? null
    return found && readList(found.finish)
  }

  const weiList = loadOnShow(
    () => askRecords(0),
    ([running]) => (state.wei_list = running?.open ? running : null),
  )
  const yi_list = useOwnList((page) => askRecords(1, page))
  const zeroFinishList = useOwnList(askZero)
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

  const sendPrize = useLotteryPrize(2)
  const winMessage = useBusy().once(async (recipient: Recipient) => {
    if (!(await sendPrize(state.win_list!, recipient))) return
    state.win_list = undefined
    state.recipient = nobody()
    scrollTo(0)
    void yi_list.refresh()
  })

  return { ...toRefs(state), yi_list, zeroFinishList, ctab, winMessage }
}
