import { closeSync, openSync, readSync } from 'node:fs'

/** Gives the text of a file part by part: at once, Node reads half a gigabyte at most. */
export function* readParts(file: string): Generator<string> {
  const source = openSync(file, 'r')
  try {
    const part = Buffer.alloc(1024 * 1024)
    const decoder = new TextDecoder()
    for (let size = readSync(source, part); size; size = readSync(source, part)) {
      yield decoder.decode(part.subarray(0, size), { stream: true })
    }
    yield decoder.decode()
  } finally {
    closeSync(source)
  }
}

/**
 * Hands over the lines of a file one by one, since together they may be longer than a text can be. A
 * last line without an end is left out: gives whether there was none.
 */
export function readLines(file: string, use: (line: string) => void): boolean {
  let begun = ''
  for (const part of readParts(file)) {
    const [end, ...others] = part.split('\n')
    begun += end
    for (const next of others) {
      use(begun)
      begun = next
    }
  }
  return !begun
}
