import { closeSync, openSync, readSync } from 'node:fs'

/**
 * Hands over the lines of a file one by one, since together they may be longer than a text can be. A
 * last line without an end is left out: gives whether there was none.
 */
export function readLines(file: string, use: (line: string) => void): boolean {
  const source = openSync(file, 'r')
  try {
    const part = Buffer.alloc(1024 * 1024)
    let begun = Buffer.alloc(0)
    for (let size = readSync(source, part); size; size = readSync(source, part)) {
      begun = Buffer.concat([begun, part.subarray(0, size)])
      let start = 0
      for (let end = begun.indexOf('\n'); end >= 0; end = begun.indexOf('\n', start)) {
        use(begun.toString('utf8', start, end))
        start = end + 1
      }
      begun = begun.subarray(start)
    }
    return !begun.length
  } finally {
    closeSync(source)
  }
}
