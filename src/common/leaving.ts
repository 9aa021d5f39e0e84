import { hasInjectionContext, inject, watch } from 'vue'
import { pageKey } from '@/platform/page'
import { livingPages, topPage } from '@/platform/pages'

/*
 * What holds once the user has left a page for another: an answer counts only on the page that
 * asked. What was started by a tap ends there, so that nothing more is sent, opened or closed; the
 * page's content waits until the page is back on screen, or goes with it.
 */

/** What a tap has started, until it has ended or its page was left. */
interface Action {
  pageId: string | undefined
  end: () => void
}

let actions: Action[] = []
/** what is being asked for as the content of a page */
let content: { pageId: string | undefined } | undefined

/**
 * Notes what a tap starts on the page on screen. `end` runs when that ends: with the returned
 * function, or when an answer finds the page left.
 */
export function startAction(end: () => void): () => void {
  const action: Action = { pageId: topPage.value?.id, end: stop }
  actions = [...actions, action]

  function stop(): void {
    actions = actions.filter((other) => other !== action)
    end()
  }
  return stop
}

/**
 * Asks for what a page shows, which may come late also while an action runs. `pageId` is the page's
 * own, since it may be covered by now: a list starts anew as soon as the user has logged in.
 */
export function askContent<Answer>(ask: () => Answer, pageId = pageInSetup()): Answer {
  content = { pageId }
  try {
    return ask()
  } finally {
    content = undefined
  }
}

/** The page that is being set up, which may be covered already. */
export function pageInSetup(): string | undefined {
  return hasInjectionContext() ? inject(pageKey, undefined)?.id : undefined
}

/** Where nothing else is known, the page on screen asks. */
function askingPage(): string | undefined {
  return pageInSetup() ?? content?.pageId ?? topPage.value?.id
}

/**
 * Remembers the page that asks. The returned function ends at once while the user is still there;
 * otherwise it ends when they are back, or never.
 */
export function rememberPage(): () => Promise<void> {
  const pageId = askingPage()
  const action = content ? undefined : actions.findLast((one) => one.pageId === pageId)
  return async () => {
    if (!pageId || topPage.value?.id === pageId) return
    action?.end()
    await (action ? new Promise(() => {}) : untilShown(pageId))
  }
}

function untilShown(pageId: string): Promise<void> {
  return new Promise((resolve) => {
    const stop = watch(
      topPage,
      (page) => {
        if (page?.id === pageId) resolve()
        else if (livingPages.value.some(({ id }) => id === pageId)) return
        stop()
      },
      { flush: 'sync' },
    )
  })
}
