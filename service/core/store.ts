import {
  appendFileSync,
  existsSync,
  mkdirSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs'
import { dirname } from 'node:path'
import { apply, create, current, isDraft, type Patches } from 'mutative'
import { readSettings, type Settings } from '../../rules/settings'
import { readLines, readParts } from './lines'
import { type Chance, machine, type World } from './world'

/** Raised when the service can't read the data of before any more. */
const format = 3

/** By how many bytes the log may be longer than the state. */
const longLog = 4 * 1024 * 1024

type Data = Record<string, object>

/** A change as the log tells it. */
interface Line {
  change: number
  /** by the name of each content that the change read or wrote, the change that had written it last */
  rests?: Record<string, number>
  patches: Patches
  /** what was noted of the change: no other rests on it */
  notes?: Patches
}

/**
 * The service's data: the whole state in one JSON file, and beside it a line for each change since,
 * so that a call costs what it touches. The lines are folded into the state at the next start, or when
 * they have become longer than that; those without a state belong to a file that was deleted.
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
  /** the length of the log, in bytes, from which on a change folds it */
  private logLimit = longLog
  /** whether the log has lines that couldn't be done again, so that it is set aside and not deleted */
  private isLogDamaged = false
  /** by the name of each content, the last change since the state was written */
  private writers: Record<string, number> = {}
  /** the contents that the running request has read */
  private seen = new Set<string>()

  readonly now: World['now']
  readonly chance: World['chance']

  constructor(
    private readonly file: string,
    { now, chance }: World = machine,
    private readonly settings = readSettings({}),
  ) {
    this.now = now
    this.chance = chance
    const state = readState(file)
    this.changes = state?.changes ?? 0
    this.data = state?.data ?? {}
    this.mustFold = !state
    if (this.mustFold) rmSync(this.log, { force: true })
    if (!existsSync(this.log)) return
    this.readLog()
    try {
      this.fold(this.data, this.changes)
    } catch (failure) {
      console.error(`${file} can't be written: ${(failure as Error).message}`)
    }
  }

  private get log(): string {
    return `${this.file}.log`
  }

  /**
   * Does the changes since the state was written again. Of a damaged log it leaves out what can't be
   * read and whatever rests on that.
   */
  private readLog(): void {
    // a kill may have cut the last line short: it was never answered
    this.mustFold = !readLines(this.log, (text) => this.repeat(text))
  }

  private repeat(text: string): void {
    try {
      const { change, rests = {}, patches, notes = [] } = JSON.parse(text) as Line
      if (change <= this.changes) return
      if (change > this.changes + 1) this.isLogDamaged = true
      this.changes = change
      const isSound = Object.keys(rests).every((name) => this.writers[name] === rests[name])
      if (!isSound) return
      this.data = apply(this.data, patches) as Data
      this.noteWriter(change, patches)
      this.data = apply(this.data, notes) as Data
    } catch {
      this.isLogDamaged = true
    }
  }

  private noteWriter(change: number, patches: Patches): void {
    for (const { path } of patches) this.writers[path[0]] = change
  }

  /** One kind of content, with its sample when there is none yet. */
  read<Content extends object>(name: string, sample: Sample<Content>): Content {
    if (!this.draft && !this.data[name]) this.change(() => void this.read(name, sample))
    if (this.draft) this.seen.add(name)
    const data = this.draft ?? this.data
    data[name] ??= sample(this.now(), this.chance, this.settings)
    return data[name] as Content
  }

  /** All that is kept, as JSON. */
  text(): string {
    return JSON.stringify(this.data)
  }

  /**
   * Drops what belongs to a user: lists name the owner (in the mall the buyer), maps have the name as
   * key, and others may have it in lists of theirs, such as those whom they follow.
   */
  forget(username: string): void {
    const data = this.draft ?? this.data
    for (const [name, kept] of Object.entries(data)) {
      if (Array.isArray(kept)) {
        data[name] = kept.filter((one) => (one.username ?? one.buyer) !== username)
        continue
      }
      const map = kept as Record<string, unknown>
      delete map[username]
      for (const list of Object.values(map)) {
        const place = Array.isArray(list) ? look(list).indexOf(username) : -1
        if (place >= 0) (list as unknown[]).splice(place, 1)
      }
    }
    this.mustFold = true
  }

  /**
   * Does what follows from the data and the time alone. It can be worked out again, so it waits in
   * memory while the disk is full.
   */
  settle(run: () => void): void {
    this.change(run, undefined, true)
  }

  /**
   * Runs one request and gives its result as plain data. When it fails, everything is as it was
   * before. When it has changed anything, that is written together with what `note` adds to it.
   */
  change<Result>(run: () => Result, note?: (result: Result) => void, canWait = false): Result {
    this.seen.clear()
    const { result, data, patches } = this.tryOut(this.data, run)
    if (!patches.length) return result
    const line = { change: this.changes + 1, rests: this.restsOf(patches), patches }
    const noted = this.tryOut(data, () => note?.(result))
    this.keep(noted.data, { ...line, notes: noted.patches }, canWait)
    return result
  }

  /** Runs something on a draft of the data, and gives what comes of it. */
  private tryOut<Result>(before: Data, run: () => Result) {
    const [draft, finish] = create(before, { enablePatches: true })
    this.draft = draft
    try {
      const result = plain(run())
      const [data, patches] = finish()
      return { result, data, patches }
    } finally {
      this.draft = undefined
    }
  }

  private keep(data: Data, line: Line, canWait: boolean): void {
    const { change, patches } = line
    try {
      if (this.mustFold || this.isLogGone()) this.fold(data, change)
      else {
        appendFileSync(this.log, `${JSON.stringify(line)}\n`)
        this.noteWriter(change, patches)
        if (statSync(this.log).size > this.logLimit) this.shortenLog(data, change)
      }
    } catch (failure) {
      // the log may have half a line now
      this.mustFold = true
      const isSample = patches.every(({ path }) => !(path[0] in this.data))
      if (!canWait && !isSample) throw failure
    }
    this.data = data
    this.changes = change
  }

  /** Whether somebody has deleted the log alone while the app runs: all that it told is still here. */
  private isLogGone(): boolean {
    const hadLines = Object.keys(this.writers).length > 0
    return hadLines && !existsSync(this.log) && existsSync(this.file)
  }

  private restsOf(patches: Patches): Line['rests'] {
    const names = new Set([...this.seen, ...patches.map(({ path }) => String(path[0]))])
    const written = [...names].filter((name) => this.writers[name])
    return Object.fromEntries(written.map((name) => [name, this.writers[name]]))
  }

  /** Folds a log that has all changes: where that fails, as on a full disk, it goes on. */
  private shortenLog(data: Data, changes: number): void {
    try {
      this.fold(data, changes)
    } catch {
      this.logLimit = 2 * statSync(this.log).size
    }
  }

  /** Writes the whole state, which is never half there, and begins a new log. */
  private fold(data: Data, changes: number): void {
    mkdirSync(dirname(this.file), { recursive: true })
    const draft = `${this.file}.new`
    const text = JSON.stringify({ format, changes, data })
    try {
      writeFileSync(draft, text, { flush: true })
      renameSync(draft, this.file)
    } catch (failure) {
      // half a state would take the room that the log needs
      rmSync(draft, { force: true })
      throw failure
    }
    this.writers = {}
    if (this.isLogDamaged) {
      const place = setAside(this.log)
      console.info(`${this.log} was damaged: what got lost is left out, and lies in ${place}.`)
    } else rmSync(this.log, { force: true })
    this.isLogDamaged = false
    this.mustFold = false
    this.logLimit = text.length + longLog
  }
}

/** What a request gives holds parts of the draft, which end with it. */
export function plain<Result>(result: Result): Result {
  return result === undefined ? result : JSON.parse(JSON.stringify(result))
}

/**
 * What the file holds, if there is one. It is set aside when it was read and isn't valid, and the
 * service starts afresh. Anything else that stands there may be somebody's, and ends the start.
 */
function readState(file: string): { changes: number; data: Data } | undefined {
  const found = statSync(file, { throwIfNoEntry: false })
  if (!found) return undefined
  if (!found.isFile()) throw new Error(`${file} is no ordinary file`)
  const text = [...readParts(file)].join('')
  try {
    const state = JSON.parse(text)
    if (state.format === format && isData(state.data) && Number.isInteger(state.changes)) {
      return state
    }
  } catch {
    // no JSON at all
  }
  const place = setAside(file)
  if (existsSync(`${file}.log`)) setAside(`${file}.log`)
  console.info(`${file} can't be read: it is now ${place}, and the data starts afresh.`)
  return undefined
}

/** Gives a file another name, under which nothing lies yet. */
function setAside(file: string): string {
  let place = `${file}.old`
  while (existsSync(place)) place += '.old'
  renameSync(file, place)
  return place
}

function isData(data: unknown): boolean {
  const isObject = (one: unknown) => typeof one === 'object' && one !== null
  return isObject(data) && !Array.isArray(data) && Object.values(data as object).every(isObject)
}

/** Makes what a first start shows. */
type Sample<Content> = (now: number, chance: Chance, settings: Settings) => Content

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
