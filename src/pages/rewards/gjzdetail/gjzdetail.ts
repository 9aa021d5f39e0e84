import { computed, reactive, toRefs } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { type Code, isCode } from '@rules/codes'
import { askAddresses } from '@/common/account/account'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { pointReport, report } from '@/common/api'
import { askPart, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { askLottery, type LotteryPeriod } from '@/common/rewards/lottery'
import { useLottery } from '@/common/rewards/useLottery'
import { open } from '@/common/routes'
import { readScene } from '@/common/scene'
import { useBusy } from '@/common/useBusy'
import { forgetWithUser, user } from '@/common/user'
import { signed } from '@/common/who'
import { ask, showToast } from '@/platform/dialogs'
import { onShow, usePage } from '@/platform/page'
import { browse } from './browse'

/** A period with how its user stands. */
export interface PeriodDetail extends LotteryPeriod {
  /** what is told of the prize, as HTML */
  content?: string
  odds_card_num?: Code
  /** the win value, how many others have less, the level that it means, and what the next one takes */
  award_value?: Code
  exceed_num?: Code
  rate_level?: Code
  rate_diff?: Code
}

/** A card that raises the win value by `num`. */
export interface OddsCard {
  id: Code
  num: Code
  name: string
  /** until when it can be used */
  date: string
}

/** What brings more cards; done when `button_status` is 2. */
export interface OddsTask {
  type: string
  name: string
  desc: string
  button_status?: Code
}

interface OddsTasks {
  list?: OddsTask[] | null
  odds_card_num?: Code
  /** the pages that can be browsed for a card, and which of them it is now */
  browse_task?: Record<string, string>
  browse_page?: string
}

interface OddsCards {
  not_used_list?: OddsCard[] | null
  used_list?: OddsCard[] | null
}

const points: Record<string, string> = {
  clothes_recovery: 'hw_task_recycle,hw_task_recycle_unique',
  browse_page: 'hw_task_browse,hw_task_browse_unique',
  wx_shequn: 'hw_task_shequn,hw_task_shequn_unique',
}

const askPeriod = (actid: string) =>
  askPart<PeriodDetail>('promotionhighworth/show', { ...signed('username', 'app'), actid })
const askCurrent = async () => (await askLottery())?.first?.[0] as PeriodDetail | undefined

export function useGjzdetail() {
  const query = readScene(usePage().query)
  pointReport(
    'hw_home_show,hw_home_show_unique,hw_home_show_unique7,hw_new_user_unique,hw_old_new_unique,hw_old_new_user_unique',
  )
  useLoginOnce()

  const state = reactive({
    actid: query.actid ?? '',
    nowList: undefined as PeriodDetail | undefined,
    hasFailed: false,
    /** the default address; none until it is known */
    addrssInfo: undefined as Address | undefined,
    /** whether the address is looked at before the user joins */
    subDialog: false,
    /** the tasks (0) or the cards (1) that raise the odds */
    couponDialog: false,
    couponDialogTab: 0,
    myTaskList: {} as OddsTasks,
    couponList: {} as OddsCards,
    /** the ids of the chosen cards */
    chosen: [] as Code[],
  })
  forgetWithUser(state, () => ({
    addrssInfo: undefined,
    subDialog: false,
    couponDialog: false,
    myTaskList: {},
    couponList: {},
  }))

  const { secondsToDraw, count } = useLottery(() => AcShow(), { afterDraw: 10 })
  const isjoin = computed(() => Boolean(user.value) && isCode(state.nowList?.isjoin, 1))
  const isopened = computed(() => isCode(state.nowList?.isopened, 1))

  const AcShow = loadOnShow(
    async () => {
      const period = await (state.actid ? askPeriod(state.actid) : askCurrent())
      state.hasFailed = !period?.open && !state.nowList
      return period?.open ? period : undefined
    },
    (period) => {
      state.nowList = period
      state.actid = String(period.itemid)
      count(period)
    },
  )

  loadOnShow(
    async () => {
      const addresses = user.value && (await askAddresses({ refusal: false }))
      return addresses && { found: defaultAddress(addresses) }
    },
    ({ found }) => (state.addrssInfo = found),
  )
  onShow(() => void getCouponList(true))

  const { once } = useBusy()

  const takeIn = once(async () => {
    const { nowList, addrssInfo } = state
    const needsAddress = !isCode(nowList?.prize_type, 2)
    if (!nowList || (needsAddress && !addrssInfo)) return
    const { ok } = await askService(
      'promotionhighworth/join',
      {
        actid: nowList.itemid,
        ...signed('username', 'auth', 'app'),
        status: 1,
        address_id: needsAddress ? addrssInfo!.itemid : '',
        version: 3,
      },
      { loading: '', refusal: { title: '温馨提示' } },
    )
    if (!ok) return
    state.subDialog = false
    state.nowList = { ...nowList, isjoin: '1' }
    void AcShow()
    if (Number(nowList.odds_card_num) > 0) showCouponDialog(1)
    else showToast('参与成功，快去提升中奖概率吧！')
    // the cards can be used while this is on its way
    void subscribeHandler()
  })

  /** Offers a notice of the draw. */
  async function subscribeHandler(): Promise<void> {
    const words = '预约后青鹭鸟将在活动开奖时向您推送通知消息'
    if (!(await ask(words, { cancel: '算了', confirm: '同意' }))) return
    const { actid } = state
    const request = { ...signed('username', 'app'), actid, type: 2, openid: '' }
    const { ok, message } = await askService('promotionhighworth/subscribe', request, {
      refusal: false,
    })
    if (!ok) return
    void AcShow()
    if (message) showToast(message)
    report('gjzdraw', JSON.stringify({ actid, type: '订阅高价值' }))
  }

  /** Asks about the cards; what is refused is said in passing. */
  async function askCards<Data>(
    endpoint: string,
    values: Record<string, Code>,
  ): Promise<Data | undefined> {
    const { ok, data, message } = await askService<Data>(
      `promotionhighworth/${endpoint}`,
      { ...signed('username'), ...values },
      { refusal: false },
    )
    if (!ok && message) showToast(message)
    return ok ? (data ?? ({} as Data)) : undefined
  }

  /** All cards are chosen at first. `opens` shows them by themselves where there are any. */
  async function getCouponList(opens = false): Promise<void> {
    if (!user.value || !state.actid) return
    const found = await askCards<OddsCards>('odds_card_list', { act_id: state.actid, version: 2 })
    if (!found) return
    state.couponList = found
    state.chosen = (found.not_used_list || []).map(({ id }) => id)
    if (!opens || !state.chosen.length) return
    void getTaskList()
    state.couponDialogTab = 1
    state.couponDialog = true
  }

  async function getTaskList(): Promise<void> {
    const { actid } = state
    const values = { actid, ...signed('app'), version: 2, merchant_id: '1' }
    state.myTaskList = (await askCards<OddsTasks>('odds_task_list', values)) ?? state.myTaskList
  }

  function showCouponDialog(tab = 0): void {
    state.couponDialogTab = tab
    state.couponDialog = true
    void getTaskList()
    void getCouponList()
  }

  /** Chooses a card, or leaves it out again. */
  function couSelect(id: Code): void {
    const { chosen } = state
    state.chosen = chosen.includes(id) ? chosen.filter((one) => one !== id) : [...chosen, id]
  }

  /** Chooses all cards, or none. */
  function couSelectAll(): void {
    const all = (state.couponList.not_used_list || []).map(({ id }) => id)
    state.chosen = state.chosen.length === all.length ? [] : all
  }

  const useCoupon = once(async (ids: Code[]) => {
    if (!ids.length) return
    const values = { act_id: state.actid, card_ids: ids.join(','), merchant_id: '1' }
    const isDone = await askCards('use_odds_card', values)
    void AcShow()
    // they may have counted although the answer got lost
    if (!isDone) return getCouponList()
    showToast('中奖值提升啦！')
    state.couponDialog = false
  })

  /** Leads to where a task is done. */
  function btnHandle({ type, button_status }: OddsTask): void {
    const isDone = isCode(button_status, 2)
    const { browse_task, browse_page = '' } = state.myTaskList
    const target = browse_task?.[browse_page]
    if (type === 'browse_page' && !target) return
    if (points[type] && (!isDone || type === 'browse_page')) pointReport(points[type])
    if (type === 'clothes_recovery') void open('/pages/yuyue/yuyue', { gjzType: '1' })
    else if (type === 'browse_page') void browse(target!, state.actid)
    else if (type === 'wx_shequn' && !isDone) void open('/pages/wxgroup/wxgroup')
  }

  return {
    ...toRefs(state),
    secondsToDraw,
    isjoin,
    isopened,
    AcShow,
    takeIn,
    showCouponDialog,
    couSelect,
    couSelectAll,
    useCoupon,
    btnHandle,
  }
}
