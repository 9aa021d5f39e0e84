import { computed, ref, watch } from 'vue'
import { type Code, isCode, type UnreadList } from '@rules/codes'
import { useDefaultAddress } from '@/common/account/useDefaultAddress'
import { askList, askPart } from '@/common/askService'
import { readList, readObject } from '@/common/readAnswer'
import type { LotteryPrize } from '@/common/rewards/lottery'
import { askFriends, askZeroStatus, useJoinZero, type ZeroStatus } from '@/common/rewards/zeroPrice'
import { jilu } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { useCountdown } from '@/common/useCountdown'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { signed } from '@/common/who'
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
  const offer = useOwnAnswer(async () => {
    const request = { ...signed('username', 'app'), actid }
    const found = await askPart<{ act?: ZeroOffer; invite?: UnreadList<Helper> }>(
      'promotionhighworth/zeroshow',
      request,
    )
    const act = readObject(found?.act)
    const endsAt = Date.now() + (Number(act?.end) || 0) * 1000
    return act && { act, invite: readList(found?.invite), endsAt }
  })
  const status = useOwnAnswer(() => askZeroStatus(actid, { refusal: 'toast' }))
  /** who has had the prize */
  const finished = useOwnAnswer(() =>
    askList<Helper>('promotionhighworth/zerofinish', { ...signed('app'), actid }),
  )
  const { address: userAddress, load: loadAddress, untilKnown } = useDefaultAddress()

  const isRunning = computed(() => isCode(status.answer.value?.zero_status, 0))
  const secondsLeft = useCountdown(() =>
    isShown.value && isRunning.value ? offer.answer.value?.endsAt : undefined,
  )
  watch(secondsLeft, (left) => {
    if (!left && isShown.value) void reload()
  })

  const reload = async () => {
    await Promise.all([loadAddress, offer.load, finished.load, status.load].map((load) => load()))
  }
  onPullDownRefresh(reload)

  const zeroBuyDialog = ref(false)
  const joinZero = useJoinZero()
  const bargain = useBusy().once(async () => {
    if (!(await untilKnown())) return
    if (!(await joinZero(actid, userAddress.value))) return
    zeroBuyDialog.value = false
    void reload()
  })

  /** The prize lies among the orders of the mall. */
  function goRecord(): void {
    Object.assign(globalState, { ordershow: 0, jilutype: 1 })
    jilu()
  }

  return {
    offer,
    userZeroStatus: computed(() => status.answer.value ?? {}),
    finishUser: computed(() => finished.answer.value ?? []),
    userAddress,
    zeroBuyDialog,
    isRunning,
    secondsLeft,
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
