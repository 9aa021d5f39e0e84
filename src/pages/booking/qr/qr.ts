/*
 * Holds the state of the page that follows a booking and gathers what it shows from several
 * requests. The order comes from useBookedOrder, and its kind and flags decide through
 * useCashOffer whether the donation box opens. The other answers land in one reactive state. Each
 * visit shows the pop-up advertisement again, and getstorage repeats the loads by hand while the
 * page is visible.
 */
import { reactive, toRefs } from 'vue'
import { isCode, type UnreadList } from '@rules/codes'
import type { Values } from '@rules/signature'
import type { RewardKind } from '@rules/orders'
import type { Advertisement } from '@/common/advertisement'
import { pointReport } from '@/common/api'
import { askPart, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { readList } from '@/common/readAnswer'
import { usePartnerCentre } from '@/common/referral/partner'
import { adGet } from '@/common/request'
import { globalState } from '@/common/state'
import { forgetWithUser, user } from '@/common/user'
import { askUserInfo } from '@/common/account/userInfo'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { onVisit, usePage } from '@/platform/page'
import { useBookedOrder } from './bookedOrder'
import { useCashOffer } from './cashOffer'

interface Cards {
  brand_order_clothes_count: number | string
}

export function useQr() {
  const { query, isShown } = usePage()
  // A channel in the page's address counts for this page only; the shared state is not changed.
  const channel = query.channelId || globalState.channelId
  const { order, yyType, isAsked, getMain, getQy } = useBookedOrder(query, channel)
  const { app } = globalState

  const state = reactive({
    /** whether pickups earn Ant Forest energy */
    antCheck: false,
    /** cards for a draw that pickups have brought */
    clothes_count: 0,
    ad: [] as Advertisement[],
    /** the advertisement that pops up */
    tcad: undefined as Advertisement | undefined,
    /** whether the user has closed it at this visit */
    isAdClosed: false,
  })
  onVisit(() => (state.isAdClosed = false))
  // Only what belongs to the user is reset; the advertisements stay.
  forgetWithUser(state, () => ({ antCheck: false, clothes_count: 0 }))
  const incomeHhr = usePartnerCentre(() => pointReport('order_finish_redirect_recruit_unique'))

  // Kept in a list so that getstorage can repeat them. getMain is not among them: it runs again
  // after a change of reward.
  const loads = [
    loadOnShow(
      () => askAboutUser<Cards>('promotionjgg/count', { merchant_id: '1' }),
      (cards) => (state.clothes_count = Number(cards.brand_order_clothes_count)),
    ),
    loadOnShow(banner, ({ ad }) => (state.ad = readList(ad))),
    getQy,
    loadOnShow(
      () => askUserInfo({ merchant_id: 1, app, version: 2 }),
      (info) => (state.antCheck = isCode(info.app_energy_status, 1)),
    ),
    loadOnShow(tc, ([first]) => (state.tcad = first)),
  ]
  // The kind is passed as a function, so each offer sees the latest one, whether from the address,
  // the service or given. offer itself is kept back for getstorage.
  const { offer, ...cashOffer } = useCashOffer(() => order.value.yyType === 'fixed_fufei', isAsked)

  /** Asks the service about the user; about a guest there is nothing to ask. */
  async function askAboutUser<Data extends object>(
    endpoint: string,
    values: Values,
  ): Promise<Data | undefined> {
    // For a guest no request goes out at all.
    if (!user.value) return undefined
    return askPart<Data>(endpoint, { ...signed('username'), ...values })
  }

  function banner() {
    const request = { adid: 39, app, channel, username: username() }
    return askPart<{ ad?: UnreadList<Advertisement> }>('mall/list', request, {
      loading: '加载中',
      byData: true,
    })
  }

  /** The advertisements that may pop up; nothing when no answer comes. */
  async function tc(): Promise<Advertisement[] | undefined> {
    // An order of this kind gets no pop-up, so the request is not even sent.
    if (order.value.yyType === 'fixed_star') return undefined
    const send = <Data>() => adGet<Data>({ adid: '30', channel, username: username() })
    const { ok, message, data } = await askService<{
      ad?: Record<string, UnreadList<Advertisement>>
    }>('ad/', {}, { send, refusal: false })
    // A refusal with a message still counts as an answer. Only when there is neither success nor a
    // message is the result undefined. The lists are keyed by the adid that was asked for.
    return ok || message !== undefined ? readList(data?.ad?.[30]) : undefined
  }

  // Called once the reward has been changed. The new kind is set at once, but a charity in the
  // flags outranks it in the order, so the flags have to be loaded again or an earlier charity
  // would go on showing.
  function given(kind: RewardKind): void {
    yyType.value = kind
    void getMain()
    showToast('权益修改成功', 'success')
  }

  /** Asks for everything anew, as when the page comes back. */
  function getstorage(): void {
    // A hidden page asks for nothing.
    if (!isShown.value) return
    state.isAdClosed = false
    // The loads run side by side and nothing waits for them, so the offer may start before their
    // answers come.
    for (const load of loads) void load()
    offer()
  }

  return { ...toRefs(state), ...cashOffer, order, given, getstorage, incomeHhr }
}

/**
 * Empty for a guest, because the advertisements are asked for without a user too.
 */
const username = () => user.value?.username ?? ''
