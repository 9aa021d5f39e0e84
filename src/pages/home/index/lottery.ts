import { ref, shallowRef, watch } from 'vue'
import { askService } from '@/common/askService'
import { useCountdown } from '@/common/useCountdown'
import { signed } from '@/common/who'
import { usePage } from '@/platform/page'

/** One period of the daily lottery. */
export interface LotteryPeriod {
  /** 1: the draw is over */
  is_close?: number | string
  /** when the draw is */
  open?: string
  /** seconds until the draw, and until the next period takes this one's place */
  countdown?: number | string
  endcountdown?: number | string
  headimg?: string
  name?: string
  act_user_counts?: number | string
}

/** The running period of the daily lottery. While its page is shown, the next one follows by itself. */
export function useLottery() {
  const { isShown } = usePage()
  const nowList = shallowRef<LotteryPeriod>()
  const drawAt = ref(0)
  const endAt = ref(0)
  /** whether the period on screen has followed another one by itself */
  let isFollower = false

  // a clock that stands still costs the next page nothing while it opens
  const secondsToDraw = useCountdown(() => (isShown.value ? drawAt.value : undefined))
  const secondsToEnd = useCountdown(() => (isShown.value ? endAt.value : 0))
  watch(secondsToEnd, (left) => {
    if (!left && isShown.value && endAt.value) void overall()
  })

  function showPeriod(period?: LotteryPeriod, follows = false): void {
    const isOver = Number(period?.is_close) > 0
    if (period && !isOver && !period.open) return
    const moment = (seconds: unknown, delay = 0) =>
      !isOver && Number(seconds) > 0 ? Date.now() + (Number(seconds) + delay) * 1000 : 0
    nowList.value = period
    isFollower = follows
    drawAt.value = moment(period?.countdown)
    endAt.value = moment(period?.endcountdown, 1)
  }

  /** Asks for the period that follows. An answer that came in the meantime is newer. */
  async function overall(): Promise<void> {
    if (isFollower) nowList.value = undefined
    const last = nowList.value
    const reply = await askService<LotteryPeriod>(
      'promotionhighworth/actlist',
      { ...signed('username', 'app'), verion: 2, extra: 'ismain=1' },
      { refusal: false },
    )
    if (reply.ok && nowList.value === last) showPeriod(reply.data, true)
  }

  return { nowList, secondsToDraw, showPeriod }
}
