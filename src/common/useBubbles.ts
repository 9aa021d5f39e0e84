import { onScopeDispose, shallowRef } from 'vue'
import { onHide, onVisit } from '@/platform/page'

const pause = 4000
const rest = 6000

/**
 * Things that float by, one after the other while the page is shown, and after a rest again. They
 * take turns between two heights, of which `low` comes first, in rpx.
 */
export function useBubbles<Item>(items: () => Item[], low: number) {
  const bubbles = shallowRef<{ key: number; top: number; item: Item }[]>([])
  let place = 0
  let count = 0
  let top = 0
  let timer: ReturnType<typeof setTimeout>

  function tick(): void {
    const all = items()
    if (all.length && place >= all.length) {
      place = 0
      timer = setTimeout(startAgain, rest)
      return
    }
    if (all.length) {
      top = top ? 0 : low
      bubbles.value = [...bubbles.value, { key: count++, top, item: all[place++] }]
    }
    timer = setTimeout(tick, pause)
  }

  function startAgain(): void {
    bubbles.value = []
    tick()
  }

  function stop(): void {
    clearTimeout(timer)
    place = 0
    bubbles.value = []
  }

  onVisit(() => (timer = setTimeout(tick, pause)))
  onHide(stop)
  onScopeDispose(stop)
  return bubbles
}
