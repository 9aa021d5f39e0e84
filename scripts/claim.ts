import { createHash } from 'node:crypto'
import { existsSync, readlinkSync, realpathSync, rmSync } from 'node:fs'
import { connect, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { basename, dirname, join, resolve } from 'node:path'

/** Where a file really lies or will lie, whatever links lead there. */
export function ownPlace(file: string): string {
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
 * Keeps a file to this process, and tells whether it could. A local socket named after the file's own
 * place is the claim, since the system ends it with the process, also when that is killed.
 */
export async function claim(file: string): Promise<boolean> {
  const name = `qingluniao-${createHash('sha1').update(file).digest('hex')}`
  // these names are no files, so they go with the process
  if (process.platform === 'linux') return listen(`\0${name}`)
  if (process.platform === 'win32') return listen(`\\\\.\\pipe\\${name}`)

  const socket = join(tmpdir(), name)
  if (await listen(socket)) return true
  if (await answers(socket)) return false
  // a killed process leaves the socket's name behind
  rmSync(socket, { force: true })
  return listen(socket)
}

function listen(socket: string): Promise<boolean> {
  return new Promise((done) => {
    const server = createServer((caller) => caller.destroy())
    // where no socket can be made, nothing is known against the start
    server.once('error', ({ code }: NodeJS.ErrnoException) => done(code !== 'EADDRINUSE'))
    server.listen(socket, () => done(true)).unref()
  })
}

function answers(socket: string): Promise<boolean> {
  return new Promise((done) => {
    const call = connect(socket, () => done(true))
    call.once('error', () => done(false)).once('connect', () => call.destroy())
  })
}
