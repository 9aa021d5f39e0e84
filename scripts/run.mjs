// Runs a command of package.json on a machine that may have nothing but Node: it installs the
// packages when they are missing or have changed, then hands over to scripts/NAME.ts.
import { spawn, spawnSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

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
if (!existsSync(stamp) || readFileSync(stamp, 'utf8') !== wanted) {
  console.log('Installing packages …')
  // none of the packages needs a script of its own to work; the build needs those for development too
  const install = ['ci', '--include=dev', '--ignore-scripts', '--no-audit', '--no-fund']
  const shell = process.platform === 'win32'
  const { status } = spawnSync('npm', install, { stdio: 'inherit', shell })
  if (status !== 0) process.exit(status ?? 1)
  writeFileSync(stamp, wanted)
}

const [name, ...values] = process.argv.slice(2)
const command = spawn(process.execPath, ['--import', 'tsx', `scripts/${name}.ts`, ...values], {
  stdio: 'inherit',
})
command.on('exit', (code) => process.exit(code ?? 1))
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => command.kill(signal))

// npm's shell hands no signal on; once it has gone, this command has been ended
const npmShell = process.ppid
setInterval(() => process.ppid === npmShell || command.kill(), 500).unref()
