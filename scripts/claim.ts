import { createHash } from 'node:crypto'
import { rmSync } from 'node:fs'
import { connect, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'

/**
 * Keeps a file to this process, and tells whether it could. A local socket named after the file is
 * the claim, since the system ends it with the process, also when that is killed.
 */
export async function claim(file: string): Promise<boolean> {
  const name = `qingluniao-${createHash('sha1').update(resolve(file)).digest('hex')}`
  const socket = process.platform === 'win32' ? `\\\\.\\pipe\\${name}` : join(tmpdir(), name)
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
