import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { illustrations } from './illustrations'

type Icons = Record<string, { body: string } | undefined>

let icons: Icons | undefined

/** What is in a coloured illustration, which is 32 units wide and high. */
export function iconBody(name: string): string {
  // the file is large: it is read when one is drawn
  icons ??= readIcons()
  return illustrations[name] ?? icons[name]?.body ?? ''
}

function readIcons(): Icons {
  const { resolve } = createRequire(import.meta.url)
  const file = resolve('@iconify-json/fluent-emoji-flat/icons.json')
  return JSON.parse(readFileSync(file, 'utf8')).icons
}
