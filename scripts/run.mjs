// Runs a command of package.json on a machine that may have nothing but Node: it installs the
// packages when they are missing or have changed, then hands over to scripts/NAME.ts.
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { doOnce } from './claim.mjs'

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

const [major, minor] = process.versions.node.split('.').map(Number)
// what the bundler runs on; package.json says the same
if (major === 20 ? minor < 19 : major < 22 || (major === 22 && minor < 12)) {
  console.error(
    `This needs Node 22.12 or later, or Node 20 from 20.19 on; here is ${process.version}.`,
  )
  process.exit(1)
}

const wanted = readFileSync('package-lock.json', 'utf8')
const stamp = 'node_modules/.installed-lock'
const isInstalled = () => existsSync(stamp) && readFileSync(stamp, 'utf8') === wanted

let end = () => process.exit(1)
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => end(signal))
// npm's shell hands no signal on; once it has gone, this command has been ended
const npmShell = process.ppid
setInterval(() => process.ppid === npmShell || end(), 500).unref()

if (!isInstalled()) {
  console.log('Installing packages …')
  await doOnce('node_modules', isInstalled, install)
}

const [name, ...values] = process.argv.slice(2)
await run(process.execPath, ['--import', 'tsx', `scripts/${name}.ts`, ...values])

/** Runs a program to its end, or until this command is ended. When it fails, this command does too. */
async function run(program, words, { killSignal, ...options } = {}) {
  const running = spawn(program, words, { stdio: 'inherit', ...options })
  end = (signal) => running.kill(killSignal ?? signal)
  const [code] = await once(running, 'exit')
  if (code !== 0) process.exit(code ?? 1)
}

async function install() {
  // one that is broken off leaves half of them
  rmSync(stamp, { force: true })
  // none of the packages needs a script of its own to work; the build needs those for development too
  const words = ['ci', '--include=dev', '--ignore-scripts', '--no-audit', '--no-fund']
  // npm takes half a minute to break one off by itself
  await run('npm', words, { shell: process.platform === 'win32', killSignal: 'SIGKILL' })
  writeFileSync(stamp, wanted)
}
