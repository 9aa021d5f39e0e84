/*
 * Tries claims, waiting and the resolving of links on the real system, with a child process,
 * sockets and links in the temporary folder. The claimed and made files carry this process's
 * number in their names, so two runs at once don't meet. The tests must start in the project's
 * folder, since the child imports the script by a relative path.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import {
  appendFileSync,
  existsSync,
  mkdtempSync,
  readFileSync,
  realpathSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { claim, doOnce, ownPlace } from './claim.mjs'

// another process takes its time to begin on a busy machine
const timeout = 60_000

test('a file belongs to one process, until that ends in whatever way', { timeout }, async () => {
  const file = join(tmpdir(), `claimed-${process.pid}`)
  // The claim's socket alone doesn't keep a process running, so the interval holds the child until
  // it is killed.
  const code = `import('./scripts/claim.mjs').then(async ({ claim }) => {
    console.log(Boolean(await claim(${JSON.stringify(file)})))
    setInterval(() => {}, 1000)
  })`
  const other = spawn(process.execPath, ['--eval', code])
  onTestFinished(() => void other.kill('SIGKILL'))
  expect(`${await once(other.stdout, 'data')}`).toBe('true\n')
  expect(await claim(file)).toBeUndefined()
  other.kill('SIGKILL')
  // kill only sends the signal; the name is free once the process has gone.
  await once(other, 'exit')
  const release = await claim(file)
  // A claim also holds against a second call in its own process, as the name is already listened
  // on.
  expect(await claim(file)).toBeUndefined()
  release!()
  expect(await claim(file)).toBeDefined()
})

test('what two commands need is made by one of them, and the other waits for it', async () => {
  const file = join(tmpdir(), `made-${process.pid}`)
  const make = async () => {
    await doOnce(
      file,
      () => existsSync(file),
      async () => appendFileSync(file, 'made'),
    )
    return readFileSync(file, 'utf8')
  }
  // The call that gets no claim looks again after 200 ms and finds the file. A second run would
  // append to it and give 'mademade'.
  expect(await Promise.all([make(), make()])).toEqual(['made', 'made'])
})

test('a file has one place, through links too and before it is there', () => {
  const folder = realpathSync(mkdtempSync(join(tmpdir(), 'place-')))
  symlinkSync(folder, join(folder, 'link'), 'junction')
  const file = join(folder, 'link', 'new', 'data.json')
  expect(ownPlace(file)).toBe(join(folder, 'new', 'data.json'))
  // existsSync says no to a link whose target isn't there, so this one goes through readlinkSync.
  symlinkSync(join('new', 'data.json'), join(folder, 'later'), 'junction')
  expect(ownPlace(join(folder, 'later'))).toBe(join(folder, 'new', 'data.json'))
  writeFileSync(join(folder, 'data.json'), '')
  expect(ownPlace(join(folder, 'link', 'data.json'))).toBe(join(folder, 'data.json'))
})
