import { type Component, onScopeDispose, type ShallowRef, shallowRef } from 'vue'
import { pageName } from '@/common/page-table'
import Home from '@/pages/home/index/index.vue'
import { showLoading } from '@/platform/dialogs'

type Load = () => Promise<{ default: Component }>

/** A page is found by its file: pages/AREA/NAME/NAME.vue. Its own blocks lie in folders below. */
const files = import.meta.glob<{ default: Component }>([
  '../pages/*/*/*.vue',
  '!../pages/home/index/index.vue',
])
const loaders = new Map<string, Load>(
  Object.entries(files).map(([file, load]) => [/(\w+)\.vue$/.exec(file)![1], load]),
)

/** Most starts begin with the home tab, so its screen comes along with the app. */
const loaded = new Map<string, Component>([['index', Home]])

function isBuilt(route: string): boolean {
  const name = pageName(route)
  return loaded.has(name) || loaders.has(name)
}

/** Loads the screen of a route; none comes back for a page that isn't built yet. */
export async function loadScreen(route: string): Promise<Component | undefined> {
  const name = pageName(route)
  const file = await loaders.get(name)?.()
  if (file) loaded.set(name, file.default)
  return file?.default
}

/** The screen of a route: there at once when it was loaded before. `missing` tells why none comes. */
export function useScreen(route: string) {
  const screen: ShallowRef<Component | undefined> = shallowRef(loaded.get(pageName(route)))
  const missing = shallowRef<'unbuilt' | 'lost' | undefined>(isBuilt(route) ? undefined : 'unbuilt')
  if (!screen.value && !missing.value) {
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
