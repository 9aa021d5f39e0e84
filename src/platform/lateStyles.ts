/**
 * WebKit applies no styles that have come while it waits for any others, such as those of pages that
 * are loaded ahead. It looks again at all that are there when an element with styles moves.
 */
const mover = document.createElement('style')
document.addEventListener(
  'load',
  ({ target }) => target instanceof HTMLLinkElement && document.head.append(mover),
  true,
)
