import { inject, type InjectionKey, onScopeDispose, type Ref, watch } from 'vue'
import { isInForeground } from './device'
import type { Query } from './pages'

/** What a page, and whatever lies on it, knows of its place in the app. */
export interface Page {
  id: string
  route: string
  query: Query
  /** whether a link from outside the app opened it, which anybody can make */
  isFromLink: boolean
  /** whether it is the page on screen */
  isShown: Readonly<Ref<boolean>>
  /** how far it is scrolled, in pixels */
  scrollTop: Readonly<Ref<number>>
  scrollTo: (top: number) => void
  /** changes the title bar that the page table gives the page */
  setTitleBar: (values: Partial<TitleBar>) => void
  /** the element over the page's content that takes its overlays */
  layer: Readonly<Ref<HTMLElement | null>>
  /** what a pull from the top of the page runs, where the page table allows it */
  refresh: { run?: () => Promise<void> }
}

export interface TitleBar {
  title: string
  background: string
  color: string
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** The page that a composable or component belongs to. */
export function usePage(): Page {
  return inject(pageKey)!
}

/** Runs each time the user comes to the page from another one, the first time included. */
export function onVisit(run: () => void): void {
  watch(usePage().isShown, (isShown) => isShown && run(), { immediate: true })
}

/** Whether `onShow` runs since the phone has come back to the app, and not for a visit. */
export let isReturn = false

/**
 * Runs at each visit, and when the phone comes back to the app, as after a lock. That is for what is
 * asked for anew: what was typed, chosen or opened stays then, and what a visit resets takes `onVisit`.
 */
export function onShow(run: () => void): void {
  const { isShown } = usePage()
  onVisit(run)
  watch(isInForeground, (isThere) => {
    if (!isThere || !isShown.value) return
    isReturn = true
    try {
      run()
    } finally {
      isReturn = false
    }
  })
}

/** Runs each time another page covers the page. */
export function onHide(run: () => void): void {
  watch(usePage().isShown, (isShown) => !isShown && run())
}

export function onPullDownRefresh(run: () => Promise<void>): void {
  const { refresh } = usePage()
  refresh.run = run
  onScopeDispose(() => delete refresh.run)
}
