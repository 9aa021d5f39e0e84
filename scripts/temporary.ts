import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

/** Keeps the temporary files of this run, and of all that it starts, together; they go with it. */
export function keepTemporaryFiles(): void {
  const folder = mkdtempSync(join(tmpdir(), 'qingluniao-'))
  process.env.TMPDIR = folder
  process.on('exit', () => rmSync(folder, { recursive: true, force: true }))
}
