import { ref } from 'vue'

/** An overlay has just been closed: the page below takes no taps yet, and is scrolled as ever. */
export const areTapsHeld = ref(false)

let end: ReturnType<typeof setTimeout>

export function holdTaps(): void {
  clearTimeout(end)
  areTapsHeld.value = true
  end = setTimeout(() => (areTapsHeld.value = false), 400)
}
