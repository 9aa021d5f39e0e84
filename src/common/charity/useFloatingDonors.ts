import { onScopeDispose, shallowRef } from 'vue'
import { onHide, onShow } from '@/platform/page'
import type { Donation } from './families'

export interface Bubble extends Donation {
  key: number
  /** how far down it runs, in rpx */
  top: number
}

const pause = 4000
const rest = 6000

/** Donors that run over a picture, one after the other while the page is shown, and after a rest again. */
export function useFloatingDonors(donors: () => Donation[]) {
  const bubbles = shallowRef<Bubble[]>([])
  let place = 0
  let count = 0
  let top = 0
  let timer: ReturnType<typeof setTimeout>

  function tick(): void {
    const all = donors().slice(0, 20)
    if (all.length && place === all.length) {
      place = 0
      timer = setTimeout(startAgain, rest)
      return
    }
    if (all.length) {
      top = top ? 0 : 130
      bubbles.value = [...bubbles.value, { ...all[place++], key: count++, top }]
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

  onShow(() => (timer = setTimeout(tick, pause)))
  onHide(stop)
  onScopeDispose(stop)
  return bubbles
}
