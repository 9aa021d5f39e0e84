import { execFileSync, spawnSync } from 'node:child_process'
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

/** Opens the machine's Chromium; `CHROMIUM` names another one. As root, a missing one is installed. */
export async function openBrowser(options: LaunchOptions = {}): Promise<Browser> {
  return chromium.launch({ executablePath: findBrowser() ?? installBrowser(), ...options })
}

/** The same, for several processes: each connects to its address, and sees only its own pages. */
export async function shareBrowser(): Promise<BrowserServer> {
  return chromium.launchServer({ executablePath: findBrowser() ?? installBrowser() })
}

/** What a phone has stored whose user has seen the guide, which covers the home tab until then. */
export function withoutGuide(address: string) {
  const localStorage = [{ name: 'guida', value: JSON.stringify(version) }]
  return { cookies: [], origins: [{ origin: new URL(address).origin, localStorage }] }
}

function findBrowser(): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  for (const name of names) {
    const { stdout, status } = spawnSync('which', [name], { encoding: 'utf8' })
    if (status === 0) return stdout.trim()
  }
  return undefined
}

function installBrowser(): string {
  if (process.getuid?.() !== 0) {
    throw new Error('No Chromium found: install one, or name it in CHROMIUM=/path/to/chromium')
  }
  console.log('Installing Chromium …')
  const environment = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }
  const install = (...values: string[]) =>
    execFileSync('apt-get', ['-qq', ...values], {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: environment,
    })
  install('update')
  install('install', '-y', '--no-install-recommends', names[0], 'fonts-noto-cjk')
  return findBrowser()!
}
