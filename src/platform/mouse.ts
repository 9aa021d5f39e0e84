import '@vant/touch-emulator'

/*
 * A mouse does here what a finger does on a phone. The import lets it drag what listens for
 * fingers; below, it moves strips sideways too, and whatever it has dragged isn't clicked as well.
 */
let strip: Element | undefined
let start = { x: 0, y: 0, scrollLeft: 0 }
let isDragged = false

addEventListener('mousedown', ({ target, clientX: x, clientY: y }) => {
  strip = findStrip(target as Element)
  start = { x, y, scrollLeft: strip?.scrollLeft ?? 0 }
  isDragged = false
})
addEventListener('mousemove', ({ buttons, clientX, clientY }) => {
  if (!buttons) return
  isDragged ||= Math.hypot(clientX - start.x, clientY - start.y) > 8
  if (strip && isDragged) strip.scrollLeft = start.scrollLeft + start.x - clientX
})
addEventListener(
  'click',
  (event) => {
    // a click without a count comes from the keyboard
    if (isDragged && event.detail) event.stopPropagation()
  },
  true,
)
// the browser would drag pictures out of the page
addEventListener('dragstart', (event) => event.preventDefault())

function findStrip(element: Element | null): Element | undefined {
  if (!element) return undefined
  const isWide = element.scrollWidth > element.clientWidth
  const canScroll = isWide && /auto|scroll/.test(getComputedStyle(element).overflowX)
  return canScroll ? element : findStrip(element.parentElement)
}
