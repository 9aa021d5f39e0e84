import { shallowRef } from 'vue'
import { askService } from '@/common/askService'
import { readObject } from '@/common/readAnswer'
import { type LotteryTimes, useLottery } from '@/common/rewards/useLottery'
import { signed } from '@/common/who'

/** One period of the daily lottery, as the home tab knows it. */
export interface LotteryPeriod extends LotteryTimes {
  /** 1: the draw is over */
  is_close?: number | string
  /** when the draw is */
  open?: string
  headimg?: string
  name?: string
  act_user_counts?: number | string
}

/** The running period of the daily lottery. While its page is shown, the next one follows by itself. */
export function useRunningPeriod() {
  const nowList = shallowRef<LotteryPeriod>()
  const { secondsToDraw, count } = useLottery(overall, { afterEnd: 1 })
  /** whether the period on screen has followed another one by itself */
  let isFollower = false

  function showPeriod(period?: LotteryPeriod, follows = false): void {
    const isOver = Number(period?.is_close) > 0
    if (period && !isOver && !period.open) return
    nowList.value = period
    isFollower = follows
    count(isOver ? {} : (period ?? {}))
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
    if (reply.ok && nowList.value === last) showPeriod(readObject(reply.data), true)
  }

  return { nowList, secondsToDraw, showPeriod }
}
