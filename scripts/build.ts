/*
 * Builds the app only when a hash over its sources differs from the one stored at the last build.
 * A new source has to be listed here, or changing it triggers no build.
 */
import { createHash } from 'node:crypto'
import {
  existsSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs'
import { join } from 'node:path'
import { build } from 'vite'
import { doOnce } from './claim.mjs'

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
const app = 'build/app'
const stamp = 'build/sources'

/** Builds the app when something of it has changed since the last time. */
export async function buildApp(): Promise<void> {
  // Taken before the build, so a source that changes meanwhile leads to another build next time.
  const state = describe(sources)
  const isBuilt = () => existsSync(stamp) && readFileSync(stamp, 'utf8') === state
  if (isBuilt()) return
  console.log('Building the app …')
  await doOnce(app, isBuilt, async () => {
    // an app that runs has its files until the new ones are there
    const outDir = 'build/new'
    await build({ logLevel: 'warn', build: { outDir } })
    // The stamp goes first and comes back last: a run that breaks off in between leaves none, and
    // the next one builds again.
    rmSync(stamp, { force: true })
    rmSync(app, { recursive: true, force: true })
    renameSync(outDir, app)
    writeFileSync(stamp, state)
  })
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
