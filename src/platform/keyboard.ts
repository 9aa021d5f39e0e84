import { shallowRef } from 'vue'

/** How much of the app the phone's keyboard covers, in pixels. */
export const keyboardHeight = shallowRef(0)

for (const change of ['resize', 'scroll']) visualViewport!.addEventListener(change, measure)

function measure(): void {
  const { offsetTop, height } = visualViewport!
  const { bottom } = document.body.getBoundingClientRect()
  keyboardHeight.value = Math.max(0, bottom - offsetTop - height)
}
