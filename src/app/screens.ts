import type { Component } from 'vue'

type Load = () => Promise<{ default: Component }>

/** A page is found by its file: pages/AREA/NAME/NAME.vue. Its own blocks lie in folders below. */
const files = import.meta.glob<{ default: Component }>([
  '../pages/*/*/*.vue',
  '!../pages/home/index/index.vue',
])

export const loaders = new Map<string, Load>(
  Object.entries(files).map(([file, load]) => [/(\w+)\.vue$/.exec(file)![1], load]),
)
