import { computed, nextTick, shallowRef } from 'vue'
import { randomText } from './random'
import { isInputMethod } from './typing'

/** The values that a page was opened with. */
export type Query = Record<string, string>

export interface OpenPage {
  /** a tab page has its route as id, since there is one of it at most */
  id: string
  /** with the leading "/" */
  route: string
  query: Query
  /** opened by a link from outside the app, which anybody can make */
  isFromLink?: boolean
}

/**
 * Each entry of the browser's history names the whole stack, so that a reload and the browser's
 * own buttons bring it back. `over` marks an entry laid on top of it while something lies over the
 * page that the back key has to close first.
 */
interface Entry {
  pages: OpenPage[]
  over: boolean
}

interface PageRules {
  tabs: string[]
  exists: (route: string) => boolean
}

let rules: PageRules
let entry: Entry = { pages: [], over: false }

/** From the bottom to the page on screen. */
export const stack = shallowRef<OpenPage[]>([])

/** The pages that live, in the order of their opening: elements never change places. */
export const livingPages = shallowRef<OpenPage[]>([])

export const topPage = computed(() => stack.value.at(-1))

/** Shows the page that the address names, or the first tab; after a reload the whole stack. */
export function startPages(pageRules: PageRules): void {
  rules = pageRules
  addEventListener('popstate', ({ state }) => {
    if (arrived) arrived(state)
    else enter(state)
  })
  addEventListener('keydown', (event) => {
    if (event.key === 'Escape' && !isInputMethod(event)) closers.at(-1)?.close()
  })
  enter(history.state)
}

/** Opens a page on top of the stack. A tab comes to the front instead. */
export function open(route: string, query: Query = {}): Promise<void> {
  const page = newPage(route, query)
  return fromHere(() => {
    if (!rules.exists(route)) return
    if (rules.tabs.includes(route)) return bringForward(page)
    record(entry.over ? 'replaceState' : 'pushState', [...entry.pages, page])
  })
}

/** Opens a page in the place of the one on screen. */
export function redirect(route: string, query: Query = {}): Promise<void> {
  const page = newPage(route, query)
  return fromHere(async () => {
    if (!rules.exists(route)) return
    if (entry.over) await travel(-1)
    record('replaceState', [...entry.pages.slice(0, -1), page])
  })
}

/** Brings a tab to the front and closes all pages above the tabs. Its query counts at its first opening. */
export function switchTab(route: string, query: Query = {}): Promise<void> {
  return fromHere(async () => {
    if (rules.tabs.includes(route)) await bringForward(newPage(route, query))
  })
}

/** Goes back by so many pages. From the only page the way back leads to the first tab. */
export function back(pages = 1): Promise<void> {
  return fromHere(async () => {
    const steps = Math.min(pages, entry.pages.length - 1)
    if (!steps) return bringForward(newPage(rules.tabs[0], {}))
    if (await travel(-steps - Number(entry.over))) show(entry.pages)
  })
}

/** Reads "/pages/NAME/NAME?key=value" as it stands in links and addresses. */
export function readRoute(text: string): { route: string; query: Query } {
  const [, route, pairs] = /^([^?]*)\??(.*)$/s.exec(text)!
  const query: Query = {}
  for (const pair of pairs.split('&').filter(Boolean)) {
    const [, name, value] = /^([^=]*)=?(.*)$/s.exec(pair)!
    query[name] = decodeText(value)
  }
  return { route, query }
}

/** Percent-decodes a text, or leaves it as it is when that can't be done. */
export function decodeText(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

interface Closer {
  close: () => void
  /** the page that it belongs to, where it doesn't lie over all of them */
  pageId?: string
}
const closers: Closer[] = []

/** Lets the back key, and Escape, do something else than leave the page, until the returned function is called. */
export function onBackKey(close: () => void, pageId?: string): () => void {
  const closer = { close, pageId }
  closers.push(closer)
  void inTurn(settle)
  return () => {
    closers.splice(closers.indexOf(closer), 1)
    void inTurn(settle)
  }
}

let lastTurn = Promise.resolve()

/** Moves run one after the other, since the browser's history answers later. One that fails holds up no other. */
function inTurn(move: () => void | Promise<void>): Promise<void> {
  lastTurn = lastTurn.then(move).catch((failure: unknown) => console.error(failure))
  return lastTurn
}

/** Whoever asks for a move on a page that has gone when its turn comes asks for nothing. */
function fromHere(run: () => void | Promise<void>): Promise<void> {
  const from = topPage.value?.id
  return inTurn(() => (topPage.value?.id === from ? run() : undefined))
}

let arrived: ((next: Entry | null) => void) | undefined

/**
 * Goes through the browser's history and tells whether it did. When a web page framed by ours had
 * a step of its own to take back, none of ours is taken, and nobody says so.
 */
function travel(steps: number): Promise<boolean> {
  return new Promise((resolve) => {
    const patience = setTimeout(() => arrived?.(null), 1000)
    arrived = (next) => {
      clearTimeout(patience)
      arrived = undefined
      entry = next ?? entry
      resolve(Boolean(next))
    }
    history.go(steps)
  })
}

/** Follows the browser's own buttons, a reload or an address typed by hand. */
function enter(next: Entry | null): void {
  const last = entry
  if (next) {
    entry = next
    show(next.pages)
  } else {
    record('replaceState', [addressedPage()])
  }
  if (last.over && !entry.over && isSame(last.pages, entry.pages)) closers.at(-1)?.close()
}

/** Keeps the extra history entry there exactly while the back key has something to close. */
async function settle(): Promise<void> {
  await nextTick()
  if (closers.length && !entry.over) {
    entry = { ...entry, over: true }
    history.pushState(entry, '')
  } else if (!closers.length && entry.over) {
    await travel(-1)
  }
}

async function bringForward(tab: OpenPage): Promise<void> {
  const below = entry.pages.length - 1 + Number(entry.over)
  if (below) await travel(-below)
  const opened = livingPages.value.find((page) => page.id === tab.id)
  record('replaceState', [opened ?? tab])
}

function addressedPage(): OpenPage {
  const { route, query } = readRoute(location.hash.slice(1))
  if (!rules.exists(route)) return newPage(rules.tabs[0], {})
  return { ...newPage(route, query), isFromLink: true }
}

/** A page gets each of its values as text, whatever its opener gave. */
function newPage(route: string, values: Query): OpenPage {
  const id = rules.tabs.includes(route) ? route : randomText()
  const given = Object.entries(values).filter(([, value]) => (value ?? undefined) !== undefined)
  const query = Object.fromEntries(given.map(([name, value]) => [name, String(value)]))
  return { id, route, query, ...(isLink && { isFromLink: true }) }
}

let isLink = false

/** Acts on a link from outside the app: the pages that it opens know that anybody can have made it. */
export function followOutside(act: () => void): void {
  isLink = true
  try {
    act()
  } finally {
    isLink = false
  }
}

/**
 * Makes a move that breaks into what the user does. What lies over all pages ends first, as by the
 * back key, with all that follows from it, such as the way back from a form.
 */
export async function leadAway(move: () => void): Promise<void> {
  for (const { close, pageId } of closers.toReversed()) if (!pageId) close()
  await new Promise((resolve) => setTimeout(resolve))
  await inTurn(move)
}

function record(change: 'pushState' | 'replaceState', pages: OpenPage[]): void {
  entry = { pages, over: false }
  history[change](entry, '', writeAddress(pages.at(-1)!))
  show(pages)
}

function writeAddress({ route, query }: OpenPage): string {
  const pairs = Object.entries(query).map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
  return `#${route}${pairs.length ? `?${pairs.join('&')}` : ''}`
}

function show(pages: OpenPage[]): void {
  const stays = (page: OpenPage) =>
    rules.tabs.includes(page.route) || pages.some(({ id }) => id === page.id)
  const living = livingPages.value.filter(stays)
  const isNew = (page: OpenPage) => !living.some(({ id }) => id === page.id)
  livingPages.value = [...living, ...pages.filter(isNew)]
  stack.value = pages
  // something may lie over all pages still
  void inTurn(settle)
}

function isSame(first: OpenPage[], second: OpenPage[]): boolean {
  return first.length === second.length && first.every(({ id }, index) => id === second[index].id)
}
