import { computed, reactive, toRefs, watch } from 'vue'
import { type Code, isCode, type UnreadList } from '@rules/codes'
import { askAddresses } from '@/common/account/account'
import { useDefaultAddress } from '@/common/account/useDefaultAddress'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { pointReport, report } from '@/common/api'
import { askPart, askService, type Options } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { askLottery, type LotteryPeriod } from '@/common/rewards/lottery'
import { useLottery } from '@/common/rewards/useLottery'
import { open } from '@/common/routes'
import { readScene } from '@/common/scene'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { forgetWithUser, user } from '@/common/user'
import { signed } from '@/common/who'
import { ask, showToast } from '@/platform/dialogs'
import { onVisit, usePage } from '@/platform/page'
import { browse } from './browse'

/** A period with how its user stands. */
interface PeriodDetail extends LotteryPeriod {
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
interface OddsCard {
  id: Code
  num: Code
  name: string
  /** until when it can be used */
  date: string
}

/** What brings more cards; done when `button_status` is 2. */
interface OddsTask {
  type: string
  name: string
  desc: string
  button_status?: Code
}

interface OddsTasks {
  list?: UnreadList<OddsTask>
  odds_card_num?: Code
  /** the pages that can be browsed for a card, and which of them it is now */
  browse_task?: Record<string, string>
  browse_page?: string
}

interface OddsCards {
  not_used_list?: UnreadList<OddsCard>
  used_list?: UnreadList<OddsCard>
}

const points: Record<string, string> = {
  clothes_recovery: 'hw_task_recycle,hw_task_recycle_unique',
  browse_page: 'hw_task_browse,hw_task_browse_unique',
  wx_shequn: 'hw_task_shequn,hw_task_shequn_unique',
}

const askPeriod = (actid: Code) =>
  askPart<PeriodDetail>('promotionhighworth/show', { ...signed('username', 'app'), actid })
const askCurrent = async () => (await askLottery())?.first?.[0] as PeriodDetail | undefined

/** What is refused is said in passing. */
const inPassing = { refusal: 'toast' } as const
const askCards = (act_id: string, options: Options = inPassing) => {
  const request = { ...signed('username'), act_id, version: 2 }
  return askPart<OddsCards>('promotionhighworth/odds_card_list', request, options)
}

export function useGjzdetail() {
  const query = readScene(usePage().query)
  pointReport(
    'hw_home_show,hw_home_show_unique,hw_home_show_unique7,hw_new_user_unique,hw_old_new_unique,hw_old_new_user_unique',
  )
  useLoginOnce()

  const state = reactive({
    actid: query.actid ?? '',
    isjoin: false,
    /** whether the address is looked at before the user joins */
    subDialog: false,
    /** the tasks (0) or the cards (1) that raise the odds */
    couponDialog: false,
    couponDialogTab: 0,
    myTaskList: {} as OddsTasks,
    /** those that can be used, and those that were */
    cards: { left: [] as OddsCard[], used: [] as OddsCard[] },
    /** the ids of the chosen cards */
    chosen: [] as Code[],
  })
  forgetWithUser(state, () => ({
    subDialog: false,
    couponDialog: false,
    myTaskList: {},
    cards: { left: [], used: [] },
  }))

  const { secondsToDraw, count } = useLottery(() => AcShow(), { afterDraw: 10 })
  const {
    answer: nowList,
    hasFailed,
    refusal,
    load: AcShow,
  } = useFreshAnswer(async () => {
    const period = await (state.actid ? askPeriod(state.actid) : askCurrent())
    return period?.open ? period : undefined
  })
  watch(nowList, (period) => {
    if (period) state.actid = String(period.itemid)
    state.isjoin = isCode(period?.isjoin, 1)
    count(period)
  })
  const isopened = computed(() => isCode(nowList.value?.isopened, 1))

  const { address: addrssInfo, untilKnown } = useDefaultAddress(() =>
    askAddresses({ refusal: false }),
  )
  onVisit(() => void getCouponList(true))

  const { once } = useBusy()

  const join = useClaim<{ actid: Code; address_id: Code }>({
    name: 'join',
    subject: ({ actid }) => `lottery ${actid}`,
    hasAddress: true,
    send({ actid, address_id }) {
      const request = { actid, ...signed('username', 'auth', 'app'), status: 1, address_id }
      const options = { loading: '', refusal: { title: '温馨提示' } }
      return askService('promotionhighworth/join', { ...request, version: 3 }, options)
    },
    async isDone({ actid }) {
      const period = await askPeriod(actid)
      return period && isCode(period.isjoin, 1)
    },
  })
  const takeIn = once(async () => {
    const period = nowList.value
    const needsAddress = !isCode(period?.prize_type, 2)
    if (!period || (needsAddress && !(await untilKnown()))) return
    if (needsAddress && !addrssInfo.value) return
    const address_id = needsAddress ? addrssInfo.value!.itemid : ''
    if (!(await join({ actid: period.itemid, address_id }))) return
    state.subDialog = false
    state.isjoin = true
    void AcShow()
    if (Number(period.odds_card_num) > 0) showCouponDialog(1)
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

  /** All cards are chosen at first. `opens` shows them by themselves where there are any. */
  async function getCouponList(opens = false): Promise<void> {
    if (!user.value || !state.actid) return
    const found = await askCards(state.actid)
    if (!found) return
    const left = readList(found.not_used_list)
    state.cards = { left, used: readList(found.used_list) }
    state.chosen = left.map(({ id }) => id)
    if (!opens || !state.chosen.length) return
    void getTaskList()
    state.couponDialogTab = 1
    state.couponDialog = true
  }

  async function getTaskList(): Promise<void> {
    const { actid } = state
    const values = { actid, ...signed('username', 'app'), version: 2, merchant_id: '1' }
    const found = await askPart<OddsTasks>('promotionhighworth/odds_task_list', values, inPassing)
    state.myTaskList = found ?? state.myTaskList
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
    const all = state.cards.left.map(({ id }) => id)
    state.chosen = state.chosen.length === all.length ? [] : all
  }

  const spend = useClaim<{ act_id: string; ids: Code[] }>({
    name: 'cards',
    send({ act_id, ids }) {
      const request = {
        ...signed('username', 'auth'),
        act_id,
        card_ids: ids.join(','),
        merchant_id: '1',
      }
      return askService('promotionhighworth/use_odds_card', request, inPassing)
    },
    async isDone({ act_id, ids }) {
      const found = await askCards(act_id, {})
      const used = new Set(readList(found?.used_list).map(({ id }) => String(id)))
      return found && ids.every((id) => used.has(String(id)))
    },
  })
  const useCoupon = once(async (ids: Code[]) => {
    if (!ids.length) return
    const isDone = await spend({ act_id: state.actid, ids })
    void AcShow()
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
    nowList,
    hasFailed,
    refusal,
    addrssInfo,
    secondsToDraw,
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
