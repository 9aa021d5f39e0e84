import { type Component, type ShallowRef, shallowRef } from 'vue'
import { pageName } from '@/common/page-table'
import UnbuiltPage from './UnbuiltPage.vue'

type Load = () => Promise<{ default: Component }>

/** A page is found by its file: pages/AREA/NAME/NAME.vue. Its own blocks lie in folders below. */
const files = import.meta.glob<{ default: Component }>('../pages/*/*/*.vue')
const loaders = new Map<string, Load>(
  Object.entries(files).map(([file, load]) => [/(\w+)\.vue$/.exec(file)![1], load]),
)

const loaded = new Map<string, Component>()

export function isBuilt(route: string): boolean {
  return loaders.has(pageName(route))
}

/** The screen of a route: there at once when it was loaded before. */
export function usePageFile(route: string) {
  const name = pageName(route)
  const load = loaders.get(name)
  const screen: ShallowRef<Component | undefined> = shallowRef(
    load ? loaded.get(name) : UnbuiltPage,
  )
  const hasFailed = shallowRef(false)

  if (load && !screen.value) {
    load().then(
      (file) => {
        loaded.set(name, file.default)
        screen.value = file.default
      },
      () => (hasFailed.value = true),
    )
  }
  return { screen, hasFailed }
}
