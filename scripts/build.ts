import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { build } from 'vite'

const sources = [
  'src',
  'rules',
  'public',
  'scripts/frame.ts',
  'scripts/rpx.ts',
  'index.html',
  'vite.config.ts',
  'package-lock.json',
  'package.json',
]
const stamp = 'build/sources'

/** Builds the app when something of it has changed since the last time. */
export async function buildApp(): Promise<void> {
  const state = describe(sources)
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === state) return
  console.log('Building the app …')
  // a build that is broken off leaves half an app
  rmSync(stamp, { force: true })
  await build({ logLevel: 'warn' })
  writeFileSync(stamp, state)
}

function describe(paths: string[]): string {
  const hash = createHash('sha1')
  for (const path of paths.flatMap(listFiles)) hash.update(path).update(readFileSync(path))
  return hash.digest('hex')
}

function listFiles(path: string): string[] {
  if (!statSync(path).isDirectory()) return [path]
  return readdirSync(path, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name))
    .sort()
}
