import { onScopeDispose } from 'vue'

const pressTime = 500

/**
 * Listeners, for `v-on`, that run something once a finger has rested in a place, and for a right
 * click or the menu key. The finger that lifts after that taps nothing.
 */
export function useLongPress(run: () => void) {
  let timer: ReturnType<typeof setTimeout>
  const release = () => clearTimeout(timer)
  onScopeDispose(release)

  function press(): void {
    release()
    run()
    const rest = new AbortController()
    const options = { capture: true, signal: rest.signal }
    addEventListener('click', (event) => event.stopPropagation(), options)
    addEventListener('pointerdown', () => rest.abort(), options)
    addEventListener('keydown', () => rest.abort(), options)
  }

  return {
    pointerdown({ button }: PointerEvent): void {
      release()
      if (!button) timer = setTimeout(press, pressTime)
    },
    pointerup: release,
    pointercancel: release,
    contextmenu(event: Event): void {
      event.preventDefault()
      press()
    },
  }
}
