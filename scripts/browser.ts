import { execFileSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { type Browser, type BrowserServer, chromium, type LaunchOptions } from 'playwright-core'
import { version } from '../package.json'

// the first has no windows to draw, and takes a third of the processor's time
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
]

// without it a saved picture can't have its Chinese name on a machine that has set no language
const env = { ...process.env, LC_ALL: 'C.UTF-8' }

/** Opens the machine's Chromium, Chrome or Edge; `CHROMIUM` names another one. A missing one is fetched. */
export async function openBrowser(options: LaunchOptions = {}): Promise<Browser> {
  return start((place) => chromium.launch({ env, ...place, ...options }))
}

/** The same, for several processes: each connects to its address, and sees only its own pages. */
export async function shareBrowser(): Promise<BrowserServer> {
  return start((place) => chromium.launchServer({ env, ...place }))
}

/** What a phone has stored whose user has seen the guide, which covers the home tab until then. */
export function withoutGuide(address: string) {
  const localStorage = [{ name: 'guida', value: JSON.stringify(version) }]
  return { cookies: [], origins: [{ origin: new URL(address).origin, localStorage }] }
}

/** Where a browser may be, from the likeliest place to the one that takes root. */
const places: (() => LaunchOptions)[] = [
  () => ({ channel: 'chrome' }),
  () => ({ channel: 'msedge' }),
  // the one that was fetched earlier
  () => ({}),
  fetchBrowser,
  installPackage,
]

async function start<Started>(
  launch: (place: LaunchOptions) => Promise<Started>,
): Promise<Started> {
  const executablePath = process.env.CHROMIUM || findCommand()
  if (executablePath) return launch({ executablePath })
  for (const place of places) {
    try {
      return await launch(place())
    } catch {
      // the next one may be there
    }
  }
  throw new Error(
    'No browser was found, and none could be fetched. Install Chrome, Edge or Chromium, or name one in CHROMIUM=/path/to/chromium',
  )
}

function findCommand(): string | undefined {
  const folders = process.env.PATH!.split(delimiter)
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(existsSync)
}

/** Needs no root, but some libraries that a Debian machine without a screen may lack. */
function fetchBrowser(): LaunchOptions {
  console.log('Fetching a browser …')
  const install = ['node_modules/playwright-core/cli.js', 'install', 'chromium-headless-shell']
  execFileSync(process.execPath, install, { stdio: 'ignore' })
  return {}
}

function installPackage(): LaunchOptions {
  if (process.getuid?.() !== 0) throw new Error('Only root can install packages')
  console.log('Installing Chromium …')
  const environment = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }
  const install = (...values: string[]) =>
    execFileSync('apt-get', ['-qq', ...values], {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: environment,
    })
  install('update')
  install('install', '-y', '--no-install-recommends', names[0], 'fonts-noto-cjk')
  return { executablePath: findCommand() }
}
