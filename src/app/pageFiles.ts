import { type Component, onScopeDispose, type ShallowRef, shallowRef } from 'vue'
import { pageName } from '@/common/page-table'
import Home from '@/pages/home/index/index.vue'
import { showLoading } from '@/platform/dialogs'

/** Most starts begin with the home tab, so its screen comes along with the app. */
const loaded = new Map<string, Component>([['index', Home]])

/** Loads the screen of a route of the page table. */
export async function loadScreen(route: string): Promise<Component> {
  const name = pageName(route)
  const known = loaded.get(name)
  if (known) return known
  // the list of all pages is long, and the first screen does without it
  const { loaders } = await import('./screens')
  const { default: screen } = await loaders.get(name)!()
  loaded.set(name, screen)
  return screen
}

/** The screen of a route: there at once when it was loaded before. `missing` tells why none comes. */
export function useScreen(route: string) {
  const screen: ShallowRef<Component | undefined> = shallowRef(loaded.get(pageName(route)))
  const missing = shallowRef<'lost' | 'faulty'>()
  if (!screen.value) {
    const endLoading = showLoading()
    onScopeDispose(endLoading)
    loadScreen(route)
      .then(
        (component) => (screen.value = component),
        () => (missing.value = 'lost'),
      )
      .finally(endLoading)
  }
  return { screen, missing }
}
