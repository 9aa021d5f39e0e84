// @ts-check
// Plain JavaScript, since scripts/run.mjs needs it before any package is there.
import { createHash } from 'node:crypto'
import { existsSync, readlinkSync, realpathSync, rmSync } from 'node:fs'
import { connect, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { basename, dirname, join, resolve } from 'node:path'

/**
 * Where a file really lies or will lie, whatever links lead there.
 * @type {(file: string) => string}
 */
export function ownPlace(file) {
  if (existsSync(file)) return realpathSync(file)
  const folder = ownPlace(dirname(file))
  try {
    return ownPlace(resolve(folder, readlinkSync(file)))
  } catch {
    // no link
    return join(folder, basename(file))
  }
}

/**
 * Does what only one process at a time may do, such as installing packages. Another one waits, and
 * then looks whether it is done already.
 * @param {string} file what is made
 * @param {() => boolean} isDone
 * @param {() => Promise<unknown>} run
 */
export async function doOnce(file, isDone, run) {
  while (!isDone()) {
    const release = await claim(file)
    if (!release) await new Promise((done) => setTimeout(done, 200))
    else if (!isDone()) await run()
    release?.()
  }
}

/**
 * Keeps a file to this process until that ends, or calls what is given back; nothing is when another
 * process has the file. A local socket named after the file's own place is the claim, since the system
 * ends it with the process, also when that is killed.
 * @type {(file: string) => Promise<(() => void) | undefined>}
 */
export async function claim(file) {
  const name = `qingluniao-${createHash('sha1').update(ownPlace(file)).digest('hex')}`
  // these names are no files, so they go with the process
  if (process.platform === 'linux') return listen(`\0${name}`)
  if (process.platform === 'win32') return listen(`\\\\.\\pipe\\${name}`)

  const socket = join(tmpdir(), name)
  const release = await listen(socket)
  if (release || (await answers(socket))) return release
  // a killed process leaves the socket's name behind
  rmSync(socket, { force: true })
  return listen(socket)
}

/** @type {(socket: string) => Promise<(() => void) | undefined>} */
function listen(socket) {
  return new Promise((done) => {
    const server = createServer((caller) => caller.destroy())
    const release = () => void server.close()
    // where no socket can be made, nothing is known against the start
    server.once('error', (/** @type {NodeJS.ErrnoException} */ { code }) =>
      done(code === 'EADDRINUSE' ? undefined : release),
    )
    server.listen(socket, () => done(release)).unref()
  })
}

/** @type {(socket: string) => Promise<boolean>} */
function answers(socket) {
  return new Promise((done) => {
    const call = connect(socket, () => done(true))
    call.once('error', () => done(false)).once('connect', () => call.destroy())
  })
}
