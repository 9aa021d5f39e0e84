/*
 * Asks Vite itself which files it would serve under the patterns of closedFiles, so the test
 * covers how Vite matches them and not just their text.
 */
import { resolve } from 'node:path'
import { isFileServingAllowed, resolveConfig } from 'vite'
import { expect, test } from 'vitest'
import { closedFiles } from './closedFiles'

test('while the app is worked on, nobody gets its data, nor what Vite keeps back by itself', async () => {
  // The third name is full of glob signs, which have to count as plain letters.
  const names = ['service.json', 'own.json', '[a] *{b,c}!(d).json', '数据']
  const deny = await closedFiles(...names.map((name) => `kept/${name}`))
  const config = await resolveConfig({ server: { fs: { deny } } }, 'serve')
  const isOpen = (file: string) => isFileServingAllowed(config, resolve(file))

  const endings = ['', '.log', '.new', '.old', '.log.old.old']
  const closed = names.flatMap((name) => endings.map((ending) => `kept/${name}${ending}`))
  expect(
    [...closed, 'data/second.json.log', '.env', '.npmrc', '.git/config'].filter(isOpen),
  ).toEqual([])
  // Unescaped, the third name would be a pattern that also matches "a b.json" and closes it.
  const open = ['index.html', 'service/core/store.ts', 'kept/a b.json']
  expect(open.filter(isOpen)).toEqual(open)
})
