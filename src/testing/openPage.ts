import { onTestFinished } from 'vitest'
import { createApp, effectScope, nextTick, ref, ssrContextKey } from 'vue'
import { pageEntry } from '@/common/page-table'
import { keepChannel } from '@/common/scene'
import { isInForeground } from '@/platform/device'
import { dialogs } from '@/platform/dialogs'
import { type Page, pageKey, type TitleBar } from '@/platform/page'
import { livingPages, type Query, stack } from '@/platform/pages'
import { randomText } from '@/platform/random'

/** Runs a page's logic as the page stack would, and gives the test what a person could do to it. */
export function openPage<Logic>(useLogic: () => Logic, query: Query = {}, isFromLink = false) {
  const isShown = ref(true)
  const entry = { id: randomText(), route: routeOf(useLogic.name), query }
  keepChannel(entry)
  const other = { ...entry, id: 'another page' }
  livingPages.value = [...livingPages.value, entry]
  stack.value = [entry]
  const titleBar: Partial<TitleBar> = {}
  const page: Page = {
    id: entry.id,
    route: entry.route,
    query,
    isFromLink,
    isShown,
    scrollTop: ref(0),
    scrollTo: () => {},
    setTitleBar: (values) => Object.assign(titleBar, values),
    layer: ref(null),
    refresh: {},
  }
  const app = createApp({}).provide(pageKey, page).provide(ssrContextKey, {})
  const scope = effectScope()
  const logic = app.runWithContext(() => scope.run(useLogic)!)
  onTestFinished(() => scope.stop())
  return {
    logic,
    titleBar,
    close() {
      scope.stop()
      livingPages.value = livingPages.value.filter((one) => one !== entry)
      stack.value = [other]
    },
    async show(shown: boolean) {
      isShown.value = shown
      stack.value = shown ? [entry] : [other]
      await nextTick()
    },
  }
}

/** The logic of the page "login" is `useLogin`; any other function belongs to no page. */
function routeOf(logic: string): string {
  const name = logic.replace('use', '')
  const names = [name, name.charAt(0).toLowerCase() + name.slice(1)]
  return names.map((one) => `/pages/${one}/${one}`).find(pageEntry) ?? ''
}

/** Locks the phone and unlocks it again, with the app as it was. */
export async function lockPhone(): Promise<void> {
  isInForeground.value = false
  await nextTick()
  isInForeground.value = true
  await nextTick()
}

/** Waits for a dialog, answers it and gives its text. */
export async function answerDialog(confirmed = true): Promise<string> {
  while (!dialogs.modals.length) await new Promise((resolve) => setTimeout(resolve, 1))
  const { content, answer } = dialogs.modals.at(-1)!
  answer(confirmed)
  return content
}
