import { computed, ref, watch } from 'vue'
import { useCountdown } from '@/common/useCountdown'
import { usePage } from '@/platform/page'

/** How long a period of the daily lottery still runs, in seconds. */
export interface LotteryTimes {
  /** until the draw; less than 0 once that is past */
  countdown?: number | string
  /** until the next period takes this one's place */
  endcountdown?: number | string
}

/**
 * Counts down to the draw of a lottery period. While its page is shown, `reload` runs so many seconds
 * after the draw, and after the period's end; without a number it doesn't.
 */
export function useLottery(
  reload: () => unknown,
  { afterDraw, afterEnd }: { afterDraw?: number; afterEnd?: number },
) {
  const { isShown } = usePage()
  /** in milliseconds since 1970, or 0 */
  const drawAt = ref(0)
  const resultAt = ref(0)
  const endAt = ref(0)

  // a clock that stands still costs the next page nothing while it opens
  const secondsToDraw = useCountdown(() => (isShown.value ? drawAt.value : undefined))
  const secondsToResult = useCountdown(() => (isShown.value ? resultAt.value : 0))
  const secondsToEnd = useCountdown(() => (isShown.value ? endAt.value : 0))
  watch(secondsToResult, (left) => {
    if (!left && isShown.value && resultAt.value) reload()
  })
  watch(secondsToEnd, (left) => {
    if (!left && isShown.value && endAt.value) reload()
  })

  /** Starts anew with what the service says of a period; without one all clocks stop. */
  function count({ countdown, endcountdown }: LotteryTimes = {}): void {
    const toDraw = Number(countdown ?? -1)
    const toEnd = Number(endcountdown)
    const moment = (seconds: number) => Date.now() + seconds * 1000
    drawAt.value = toDraw > 0 ? moment(toDraw) : 0
    // the zeros stand for a second before the draw begins
    resultAt.value = afterDraw && toDraw >= 0 ? moment(toDraw + 1 + afterDraw) : 0
    endAt.value = afterEnd && toEnd > 0 ? moment(toEnd + afterEnd) : 0
  }

  /** whether the winners are being drawn */
  const isDrawing = computed(
    () => secondsToResult.value > 0 && secondsToResult.value <= (afterDraw ?? 0),
  )

  return { secondsToDraw, isDrawing, count }
}
