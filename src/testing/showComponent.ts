import { type Component, createApp } from 'vue'

const files = import.meta.glob<{ default: Component }>('../components/**/*.vue', { eager: true })

/** Shows one component in place of the app, for a journey that is about nothing else. */
export function showComponent(name: string, values: Record<string, unknown>): void {
  const app = createApp(find(name), values)
  const place = document.createElement('main')
  document.querySelector('#app')!.replaceWith(place)
  app.mount(place)
}

function find(name: string): Component {
  const [, file] = Object.entries(files).find(([path]) => path.endsWith(`/${name}.vue`))!
  return file.default
}
