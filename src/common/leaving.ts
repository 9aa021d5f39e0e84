import { hasInjectionContext, inject, onScopeDispose, ref, type Ref, watch } from 'vue'
import { pageKey } from '@/platform/page'
import { livingPages, topPage } from '@/platform/pages'

/*
 * What holds once the user has left a page for another: an answer counts only on the page that
 * asked. What was started by a tap ends there, so that nothing more is sent, opened or closed; the
 * page's content waits until the page is back on screen, or goes with it.
 */

/** What a tap has started, until it has ended. */
interface Action {
  pageId: string | undefined
}

/** What is being asked for as the content of a page, and how that went. */
interface Content {
  pageId: string | undefined
  /** the service's own words, when it refused */
  refusal?: string
  /** no loading indicator covers the page: an earlier answer is on screen, or it says itself that it loads */
  isQuiet?: boolean
}

let actions: Action[] = []
let content: Content | undefined

/** Ends what a tap has started, since its page was left. `once` ends with it, and nobody else takes it. */
export class PageLeft extends Error {}

/** Notes what a tap starts on the page on screen, until the returned function is called. */
export function startAction(): () => void {
  const action: Action = { pageId: topPage.value?.id }
  actions = [...actions, action]
  return () => (actions = actions.filter((other) => other !== action))
}

/**
 * Asks for what a page shows, which may come late also while an action runs. The page's own id
 * counts, since it may be covered by now: a list starts anew as soon as the user has logged in.
 */
export function askContent<Answer>(
  ask: () => Answer,
  asked: Content = { pageId: pageInSetup() },
): Answer {
  delete asked.refusal
  content = asked
  try {
    const answer = ask()
    const count = awaited.get(asked.pageId ?? '')
    if (count && answer instanceof Promise) {
      const end = () => count.value--
      count.value++
      answer.then(end, end)
    }
    return answer
  } finally {
    content = undefined
  }
}

const awaited = new Map<string, Ref<number>>()

/** How many answers a page waits for as its content. */
export function countAwaited(pageId: string): Readonly<Ref<number>> {
  const count = ref(0)
  awaited.set(pageId, count)
  onScopeDispose(() => awaited.delete(pageId))
  return count
}

/** The page that is being set up, which may be covered already. */
export function pageInSetup(): string | undefined {
  return hasInjectionContext() ? inject(pageKey, undefined)?.id : undefined
}

/** the page for which the next request goes out, though it may have been left */
let sender: string | undefined

/** Lets what `run` asks at once count for a page, wherever the user is by now. */
export function askFor<Answer>(pageId: string, run: () => Answer): Answer {
  sender = pageId
  try {
    return run()
  } finally {
    sender = undefined
  }
}

/** Whether what is asked now was started by `askFor`. */
export const countsAnywhere = () => sender !== undefined

/** Where nothing else is known, the page on screen asks. */
export function askingPage(): string | undefined {
  return pageInSetup() ?? content?.pageId ?? sender ?? topPage.value?.id
}

/** What a request is for: the content of a page, or what a tap has started there. */
export function whatFor(): { content?: Content; action?: Action } {
  const pageId = askingPage()
  return content ? { content } : { action: actions.findLast((one) => one.pageId === pageId) }
}

/**
 * Remembers the page that asks. The returned function ends at once while the user is still there.
 * Otherwise it fails for what a tap has started, and for content it ends when the user is back, or
 * never.
 */
export function rememberPage(): () => Promise<void> {
  const pageId = askingPage()
  const { action } = whatFor()
  return async () => {
    if (!pageId || topPage.value?.id === pageId) return
    if (!action) return untilShown(pageId)
    if (actions.includes(action)) throw new PageLeft('the user has left the page')
    // nobody waits for what a tap has left behind
    await new Promise(() => {})
  }
}

/** A pause between two steps of what a tap has started, which ends when the page is left meanwhile. */
export async function pause(time: number): Promise<void> {
  const untilBack = rememberPage()
  await new Promise((resolve) => setTimeout(resolve, time))
  await untilBack()
}

async function untilShown(pageId: string): Promise<void> {
  if (!(await comesBack(pageId))) await new Promise(() => {})
}

/** Whether the user has left a page for good. */
export function isClosed(pageId: string): boolean {
  return !livingPages.value.some(({ id }) => id === pageId)
}

/** Waits until a page is on screen, and tells whether it is: not when it was closed. */
export async function comesBack(pageId: string): Promise<boolean> {
  const isThere = () => topPage.value?.id === pageId
  const isOver = () => isThere() || isClosed(pageId)
  if (!isOver()) {
    await new Promise<void>((resolve) => {
      const stop = watch([topPage, livingPages], () => isOver() && (stop(), resolve()), {
        flush: 'sync',
      })
    })
  }
  return isThere()
}
