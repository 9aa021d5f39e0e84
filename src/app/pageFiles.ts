import { type Component, onScopeDispose, type ShallowRef, shallowRef } from 'vue'
import { pageName } from '@/common/page-table'
import Home from '@/pages/home/index/index.vue'
import { showLoading } from '@/platform/dialogs'

/** Most starts begin with the home tab, so its screen comes along with the app. */
const loaded = new Map<string, Component>([['index', Home]])

/** Loads the screen of a route; none comes back for a page that isn't built yet. */
export async function loadScreen(route: string): Promise<Component | undefined> {
  const name = pageName(route)
  if (loaded.has(name)) return loaded.get(name)
  // the list of all pages is long, and the first screen does without it
  const { loaders } = await import('./screens')
  const file = await loaders.get(name)?.()
  if (file) loaded.set(name, file.default)
  return file?.default
}

/** The screen of a route: there at once when it was loaded before. `missing` tells why none comes. */
export function useScreen(route: string) {
  const screen: ShallowRef<Component | undefined> = shallowRef(loaded.get(pageName(route)))
  const missing = shallowRef<'unbuilt' | 'lost' | 'faulty'>()
  if (!screen.value) {
    const endLoading = showLoading()
    onScopeDispose(endLoading)
    loadScreen(route)
      .then(
        (component) => {
          screen.value = component
          if (!component) missing.value = 'unbuilt'
        },
        () => (missing.value = 'lost'),
      )
      .finally(endLoading)
  }
  return { screen, missing }
}
