import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'

/** Raised when the service can't read the data of before any more. */
const format = 2

/** The service's data: one JSON file, which is replaced whole, so that it is never half written. */
export class Store {
  private saved: string
  private data: Record<string, object>

  constructor(private readonly file: string) {
    this.data = readData(file)
    this.saved = JSON.stringify(this.data)
  }

  /** One kind of content, with its sample when there is none yet. */
  read<Content extends object>(name: string, sample: () => Content): Content {
    this.data[name] ??= sample()
    return this.data[name] as Content
  }

  /** Drops what belongs to a user: lists name the owner (in the mall the buyer), maps have the name as key. */
  forget(username: string): void {
    for (const [name, kept] of Object.entries(this.data)) {
      if (Array.isArray(kept))
        this.data[name] = kept.filter((one) => (one.username ?? one.buyer) !== username)
      else delete (kept as Record<string, unknown>)[username]
    }
  }

  /** Runs one request; when it fails, everything is as it was before. */
  change<Result>(run: () => Result): Result {
    try {
      const result = run()
      this.save()
      return result
    } catch (failure) {
      this.data = JSON.parse(this.saved)
      throw failure
    }
  }

  private save(): void {
    const text = JSON.stringify(this.data)
    if (text === this.saved) return
    mkdirSync(dirname(this.file), { recursive: true })
    const draft = `${this.file}.new`
    writeFileSync(draft, `{"format":${format},"data":${text}}`, { flush: true })
    renameSync(draft, this.file)
    this.saved = text
  }
}

/** What the file holds; one that can't be read is set aside, and the service starts afresh. */
function readData(file: string): Record<string, object> {
  if (!existsSync(file)) return {}
  try {
    const kept = JSON.parse(readFileSync(file, 'utf8'))
    if (kept.format === format) return kept.data
  } catch {
    // no JSON at all
  }
  renameSync(file, `${file}.old`)
  console.info(`${file} is of another version: it is now ${file}.old, and the data starts afresh.`)
  return {}
}

/**
 * Names one kind of content and gives the function that reads it. `sample` makes what a first start
 * shows.
 */
export function content<Content extends object>(
  name: string,
  sample: () => Content,
): (store: Store) => Content {
  return (store) => store.read(name, sample)
}
