import {
  appendFileSync,
  copyFileSync,
  existsSync,
  mkdirSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs'
import { dirname } from 'node:path'
import { apply, create, current, isDraft, type Patches } from 'mutative'
import { type Chance, machine, type World } from './world'

/** Raised when the service can't read the data of before any more. */
const format = 3

type Data = Record<string, object>

/**
 * The service's data: the whole state in one JSON file, and beside it a line for each change since,
 * so that a call costs what it touches. The lines are folded into the state at the next start; those
 * without a state belong to a file that was deleted.
 */
export class Store {
  private data: Data
  /** the data as a running request changes it */
  private draft: Data | undefined
  /** how many changes there have been; those of the state's file aren't done again */
  private changes: number
  /**
   * whether the next change writes the whole state: there is none yet, the log's last line is only
   * half there, or the log still tells of somebody who has gone
   */
  private mustFold: boolean

  readonly now: World['now']
  readonly chance: World['chance']

  constructor(
    private readonly file: string,
    { now, chance }: World = machine,
  ) {
    this.now = now
    this.chance = chance
    const state = readState(file)
    this.changes = state.changes
    this.data = state.data
    this.mustFold = !existsSync(file)
    if (this.mustFold) rmSync(this.log, { force: true })
    if (!existsSync(this.log)) return
    this.readLog()
    this.fold(this.data, this.changes)
  }

  private get log(): string {
    return `${this.file}.log`
  }

  /** Does the changes since the state was written again. */
  private readLog(): void {
    // a kill may have cut the last line short: it was never answered
    const lines = readFileSync(this.log, 'utf8').split('\n').slice(0, -1)
    try {
      for (const line of lines) {
        const { change, patches } = JSON.parse(line)
        if (change <= this.changes) continue
        if (change > this.changes + 1) throw new Error('changes are missing')
        this.data = apply(this.data, patches) as Data
        this.changes = change
      }
    } catch {
      copyFileSync(this.log, `${this.log}.old`)
      console.info(
        `${this.log} is damaged: its later changes are left out, and lie in ${this.log}.old.`,
      )
    }
  }

  /** One kind of content, with its sample when there is none yet. */
  read<Content extends object>(name: string, sample: Sample<Content>): Content {
    if (!this.draft && !this.data[name]) this.change(() => void this.read(name, sample))
    const data = this.draft ?? this.data
    data[name] ??= sample(this.now(), this.chance)
    return data[name] as Content
  }

  /** Drops what belongs to a user: lists name the owner (in the mall the buyer), maps have the name as key. */
  forget(username: string): void {
    const data = this.draft ?? this.data
    for (const [name, kept] of Object.entries(data)) {
      if (Array.isArray(kept))
        data[name] = kept.filter((one) => (one.username ?? one.buyer) !== username)
      else delete (kept as Record<string, unknown>)[username]
    }
    this.mustFold = true
  }

  /**
   * Runs one request and gives its result as plain data. When it fails, everything is as it was
   * before.
   */
  change<Result>(run: () => Result): Result {
    const [draft, finish] = create(this.data, { enablePatches: true })
    this.draft = draft
    try {
      const result = plain(run())
      const [data, patches] = finish()
      if (patches.length) this.keep(data, patches)
      return result
    } finally {
      this.draft = undefined
    }
  }

  private keep(data: Data, patches: Patches): void {
    const change = this.changes + 1
    if (this.mustFold) this.fold(data, change)
    else {
      // stays so when the disk is full
      this.mustFold = true
      appendFileSync(this.log, `${JSON.stringify({ change, patches })}\n`)
      this.mustFold = false
    }
    this.data = data
    this.changes = change
  }

  /** Writes the whole state, which is never half there, and begins a new log. */
  private fold(data: Data, changes: number): void {
    mkdirSync(dirname(this.file), { recursive: true })
    const draft = `${this.file}.new`
    writeFileSync(draft, JSON.stringify({ format, changes, data }), { flush: true })
    renameSync(draft, this.file)
    rmSync(this.log, { force: true })
    this.mustFold = false
  }
}

/** What a request gives holds parts of the draft, which end with it. */
export function plain<Result>(result: Result): Result {
  return result === undefined ? result : JSON.parse(JSON.stringify(result))
}

/** What the file holds; one that can't be read is set aside, and the service starts afresh. */
function readState(file: string): { changes: number; data: Data } {
  if (!existsSync(file)) return { changes: 0, data: {} }
  try {
    const state = JSON.parse(readFileSync(file, 'utf8'))
    if (state.format === format && isData(state.data) && Number.isInteger(state.changes)) {
      return state
    }
  } catch {
    // no JSON at all
  }
  renameSync(file, `${file}.old`)
  rmSync(`${file}.log`, { force: true })
  console.info(`${file} is of another version: it is now ${file}.old, and the data starts afresh.`)
  return { changes: 0, data: {} }
}

function isData(data: unknown): boolean {
  const isObject = (one: unknown) => typeof one === 'object' && one !== null
  return isObject(data) && !Array.isArray(data) && Object.values(data as object).every(isObject)
}

/** Makes what a first start shows. */
type Sample<Content> = (now: number, chance: Chance) => Content

/**
 * Names one kind of content and gives the function that reads it.
 */
export function content<Content extends object>(
  name: string,
  sample: Sample<Content>,
): (store: Store) => Content {
  return (store) => store.read(name, sample)
}

/** A long list only to look at: reading its entries one by one would track each of them for changes. */
export function look<Item>(list: Item[]): Item[] {
  return isDraft(list) ? current(list) : list
}

/** The entries of a long list that pass a test, to be changed. */
export function pick<Item>(list: Item[], test: (item: Item) => boolean): Item[] {
  const places = look(list).flatMap((item, place) => (test(item) ? [place] : []))
  return places.map((place) => list[place])
}

/** The first such entry. */
export function pickOne<Item>(list: Item[], test: (item: Item) => boolean): Item | undefined {
  const place = look(list).findIndex(test)
  return place < 0 ? undefined : list[place]
}
