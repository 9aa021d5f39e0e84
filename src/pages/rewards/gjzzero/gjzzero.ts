import { computed, reactive, toRefs, watch } from 'vue'
import { type Address, defaultAddress } from '@rules/address'
import { type Code, isCode } from '@rules/codes'
import { askAddresses } from '@/common/account/account'
import { askList, askPart, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import type { LotteryPrize } from '@/common/rewards/lottery'
import { askFriends, joinZero, type ZeroStatus } from '@/common/rewards/zeroPrice'
import { jilu } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { useCountdown } from '@/common/useCountdown'
import { forgetWithUser, user } from '@/common/user'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { onPullDownRefresh, usePage } from '@/platform/page'

/** A prize that friends bring for nothing, and how far they are. */
export interface ZeroOffer extends LotteryPrize {
  /** how many are left */
  zero_stock?: Code
  /** yuan taken off so far, and still to be taken off */
  bargain?: Code
  balance?: Code
  /** how many friends it still takes */
  zero_invite?: Code
  /** 1: the friends look like no real ones */
  zero_block?: Code
  /** seconds until friends can't help any more */
  end?: Code
  act_start?: string
  act_end?: string
  /** what is told of the prize, as HTML */
  mall_content?: string
}

/** A friend who has helped. */
interface Helper {
  avatar: string
  passport: string
  created: string
  /** yuan that it took off */
  price: Code
}

export function useGjzzero() {
  const { query, isShown } = usePage()
  const actid = query.itemid ?? ''
  const state = reactive({
    act: undefined as ZeroOffer | undefined,
    invite: [] as Helper[],
    hasFailed: false,
    userZeroStatus: {} as ZeroStatus,
    /** who has had the prize */
    finishUser: [] as Pick<Helper, 'avatar' | 'passport'>[],
    userAddress: undefined as Address | undefined,
    /** when friends can't help any more, in milliseconds since 1970 */
    endsAt: 0,
    zeroBuyDialog: false,
  })
  forgetWithUser(state, () => ({ userZeroStatus: {}, userAddress: undefined, invite: [] }))

  const isRunning = computed(() => isCode(state.userZeroStatus.zero_status, 0))
  const secondsLeft = useCountdown(() =>
    isShown.value && isRunning.value ? state.endsAt : undefined,
  )
  watch(secondsLeft, (left) => {
    if (!left && isShown.value) void Promise.all([getInfo(), getZeroFinishUser(), getZeroStatus()])
  })

  const getInfo = loadOnShow(
    async () => {
      if (!user.value) return undefined
      const request = { ...signed('username', 'app'), actid }
      const offer = await askPart<{ act?: ZeroOffer; invite?: Helper[] | null }>(
        'promotionhighworth/zeroshow',
        request,
      )
      state.hasFailed = !offer?.act && !state.act
      return offer?.act && offer
    },
    ({ act, invite }) => {
      Object.assign(state, { act, invite: invite || [] })
      state.endsAt = Date.now() + (Number(act!.end) || 0) * 1000
    },
  )
  const getZeroStatus = loadOnShow(
    async () => {
      if (!user.value) return undefined
      const { ok, data, message } = await askService<ZeroStatus>(
        'promotionhighworth/zerostatus',
        { ...signed('username'), actid },
        { refusal: false },
      )
      if (!ok && message) showToast(message)
      return ok ? data : undefined
    },
    (status) => (state.userZeroStatus = status),
  )
  const getZeroFinishUser = loadOnShow(
    async () =>
      user.value
        ? askList<Helper>('promotionhighworth/zerofinish', { ...signed('app'), actid })
        : undefined,
    (found) => (state.finishUser = found),
  )
  const getArea = loadOnShow(
    async () => {
      const addresses = user.value && (await askAddresses({}))
      return addresses && { found: defaultAddress(addresses) }
    },
    ({ found }) => (state.userAddress = found),
  )

  const reload = async () => {
    await Promise.all([getArea(), getInfo(), getZeroFinishUser(), getZeroStatus()])
  }
  onPullDownRefresh(reload)

  const bargain = useBusy().once(async () => {
    if (!(await joinZero(actid, state.userAddress))) return
    state.zeroBuyDialog = false
    void reload()
  })

  /** The prize lies among the orders of the mall. */
  function goRecord(): void {
    Object.assign(globalState, { ordershow: 0, jilutype: 1 })
    jilu()
  }

  return {
    ...toRefs(state),
    isRunning,
    secondsLeft,
    getInfo,
    bargain,
    goRecord,
    weixinShare: () => askFriends(actid),
  }
}

export type ZeroStep = 'invite' | 'blocked' | 'done' | 'again' | 'over' | undefined

/** What the user can do next. */
export function nextStep({ zero_block }: ZeroOffer, status: ZeroStatus): ZeroStep {
  const { zero_status, zero_stock, zero_limit, act_status } = status
  if (isCode(zero_block, 1)) return 'blocked'
  if (isCode(zero_status, 0)) return 'invite'
  if (isCode(zero_status, 1)) return 'done'
  if (!isCode(zero_status, 2)) return undefined
  const isOver = isCode(zero_stock, 0) || isCode(zero_limit, 1) || isCode(act_status, 1)
  return isOver ? 'over' : 'again'
}
