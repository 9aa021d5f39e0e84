import { reactive, toRefs, watch } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { useDefaultAddress } from '@/common/account/useDefaultAddress'
import { pointReport, report } from '@/common/api'
import { askList, askPart, askService, type Options } from '@/common/askService'
import type { PostAnswer } from '@/common/community/posts'
import { pause } from '@/common/leaving'
import {
  askLottery,
  askWonPrizes,
  type LotteryAnswer,
  type LotteryPeriod,
  type LotteryPrize,
  type NextPeriod,
} from '@/common/rewards/lottery'
import { readList } from '@/common/readAnswer'
import { loadNews } from '@/common/rewards/loadNews'
import { type LotteryResult, useLotteryPrize } from '@/common/rewards/lotteryResult'
import type { Recipient } from '@/common/rewards/recipient'
import { useLottery } from '@/common/rewards/useLottery'
import { askZeroStatus, useJoinZero, zeroEntry, type ZeroStatus } from '@/common/rewards/zeroPrice'
import { asUser, open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { usePagedList } from '@/common/usePagedList'
import { forgetWithUser, user } from '@/common/user'
import { signed } from '@/common/who'
import { ask, showToast } from '@/platform/dialogs'
import { onShow } from '@/platform/page'

/** A post about something won, with what it was. */
export type WinPost = PostAnswer & Partial<LotteryPrize>

/** the community's topic of prizes */
const prizeTopic = '477'

const nobody = () => ({ name: '', phone: '', address: '' })

export function useGjzdraw() {
  pointReport(
    'global_user,global_user_unique,global_new_user_unique,hw_home_show,hw_home_show_unique,hw_home_show_unique7,hw_new_user_unique,hw_old_new_unique,hw_old_new_user_unique',
  )

  const state = reactive({
    nowList: undefined as LotteryPeriod | undefined,
    /** the periods that follow, each with the moment of its start */
    otherList: [] as (NextPeriod & { startsAt: number })[],
    /** of the period that is shown, once it is known */
    userZeroStatus: undefined as ZeroStatus | undefined,
    /** the result that pops up, and the one that can be told to the community */
    win_list: undefined as LotteryResult | undefined,
    shared: undefined as LotteryResult | undefined,
    recipient: nobody() as Recipient,
    /** how many odds cards have come since the last visit */
    couNum: 0,
    /** what lies over the page about the prize for nothing */
    zeroDialog: undefined as 'offer' | 'notice' | undefined,
    /** the entry that was tapped last: the lottery, or the prize for nothing */
    tabBtn: 0,
  })
  forgetWithUser(state, () => ({
    userZeroStatus: undefined,
    win_list: undefined,
    shared: undefined,
    recipient: nobody(),
    couNum: 0,
  }))

  const clock = useLottery(
    () => {
      void overall()
      void iswin()
    },
    { afterDraw: 15, afterEnd: 2 },
  )
  const iswin = loadNews(
    () =>
      askPart<LotteryResult & { is_pop?: Code }>(
        'promotionhighworth/pop',
        { ...signed('username', 'app'), version: 2 },
        { anywhere: true, byData: true },
      ),
    (result) => {
      if (isCode(result.is_pop, 1)) state.win_list = result
    },
  )

  const { answer: lottery, hasFailed, refusal, load: overall } = useFreshAnswer(askLottery)
  watch(lottery, (answer) => showLottery(answer ?? {}))

  function showLottery(answer: LotteryAnswer): void {
    const period = readList(answer.first).at(0)
    if (!period || period.open) {
      // what was said of one prize doesn't hold for the next
      if (String(period?.itemid) !== String(state.nowList?.itemid)) {
        Object.assign(state, { userZeroStatus: undefined, zeroDialog: undefined })
      }
      state.nowList = period
      clock.count(period)
    }
    state.otherList = readList(answer.others)
      .slice(0, 2)
      .map((one) => ({
        ...one,
        startsAt: Date.now() + Number(one.countdown) * 1000,
      }))
    void getZeroStatus()
  }

  async function getZeroStatus(options?: Options): Promise<void> {
    const actid = state.nowList?.itemid
    if (!actid || !user.value) return
    const status = await askZeroStatus(actid, options)
    if (status && actid === state.nowList?.itemid) state.userZeroStatus = status
  }

  const { answer: prizeList, load: getPrizeList } = useOwnAnswer(askWonPrizes)
  loadNews(
    async () => {
      const request = { ...signed('username'), merchant_id: '1' }
      const options = { refusal: false, anywhere: true } as const
      const reply = await askService<Code>('promotionhighworth/new_get_card', request, options)
      return reply.ok ? Number(reply.data) : undefined
    },
    (count) => {
      if (count) state.couNum = count
    },
  )

  const prizeComment = usePagedList((page) =>
    askList<WinPost>('club/grouplist', {
      gid: prizeTopic,
      promotion_type: 'highworth',
      pagesize: 10,
      page,
    }),
  )
  onShow(prizeComment.refresh)

  const { once } = useBusy()

  /** The two entries change places first, so that one sees which was meant. */
  const goDetail = once(async () => {
    await turnTo(0)
    openDetail()
  })
  const openDetail = () =>
    asUser(() => open('/pages/gjzdetail/gjzdetail', { actid: String(state.nowList?.itemid ?? '') }))
  const openZero = () =>
    open('/pages/gjzzero/gjzzero', { itemid: String(state.nowList?.itemid ?? '') })

  /** Begins to get the prize for nothing, with the help of friends. */
  const zeroBug = once(async () => {
    if (isCode(state.nowList?.isopened, 1)) return
    await turnTo(1)
    if (!state.userZeroStatus) await getZeroStatus({ refusal: 'toast' })
    asUser(() => {
      if (!state.userZeroStatus) return
      const entry = zeroEntry(state.userZeroStatus)
      if (entry === 'page') void openZero()
      else state.zeroDialog = entry
    })
  })

  async function turnTo(entry: number): Promise<void> {
    if (state.tabBtn === entry) return
    state.tabBtn = entry
    await pause(300)
  }

  const { address: userAddress, untilKnown } = useDefaultAddress()
  const joinZero = useJoinZero()
  const bargain = once(async () => {
    if (!(await untilKnown())) return
    const { nowList } = state
    if (!nowList || !(await joinZero(nowList.itemid, userAddress.value))) return
    state.zeroDialog = undefined
    await openZero()
  })

  // the lottery can be joined while this is on its way
  const subscribeYuyue = useBusy().once(async (actid: Code) => {
    const words = '预约后青鹭鸟将在活动开始与活动开奖时向您推送通知消息'
    if (!(await ask(words, { cancel: '算了', confirm: '同意' }))) return
    const request = { ...signed('username', 'app'), actid, type: '1,2', openid: '' }
    const { ok, message } = await askService('promotionhighworth/subscribe', request, {
      refusal: false,
    })
    if (!ok) return
    void overall()
    if (message) showToast(message, 'success')
    report('gjzdraw', JSON.stringify({ actid, type: '订阅高价值' }))
  })

  const sendPrize = useLotteryPrize()
  const winMessage = once(async (recipient: Recipient) => {
    const won = state.win_list!
    if (!(await sendPrize(won, recipient))) return
    state.recipient = nobody()
    state.win_list = undefined
    state.shared = won
  })

  /** Leads to a post about what was won. */
  function toFaTie(actid: Code): void {
    state.shared = undefined
    void open('/pages/fatie/fatie', { gid: prizeTopic, exscale: '我中奖啦', actid: String(actid) })
  }

  function closeShare(): void {
    state.shared = undefined
    void getPrizeList()
    void iswin()
  }

  return {
    ...toRefs(state),
    ...clock,
    userAddress,
    prizeList,
    lottery,
    hasFailed,
    refusal,
    prizeComment,
    overall,
    goDetail,
    openDetail,
    zeroBug,
    bargain,
    subscribeYuyue,
    winMessage,
    toFaTie,
    closeShare,
  }
}
