/*
 * Drives the page stack over a made-up browser history and checks which pages it ends with. Each
 * test calls startWith first, which stubs the browser's globals before it starts the stack at a
 * given address. Moves wait in a queue for answers that come later, so the tests await them or
 * poll.
 */
import { expect, test, vi } from 'vitest'
import type * as Pages from './pages'

/** The page stack over a browser's history that answers later, as real ones do. */
async function startWith(hash: string) {
  // With null as its state the history restores no stack, so startPages reads the hash.
  const entries: unknown[] = [null]
  let place = 0
  let arrive = (_event: { state: unknown }) => {}
  vi.stubGlobal('location', { hash })
  vi.stubGlobal('addEventListener', (event: string, listener: typeof arrive) => {
    if (event === 'popstate') arrive = listener
  })
  vi.stubGlobal('history', {
    get state() {
      return entries[place]
    },
    replaceState: (state: unknown) => (entries[place] = state),
    // Drops the entries ahead, as browsers do: a push from place 1 writes place 2 and ends the
    // list there.
    pushState: (state: unknown) => entries.splice(++place, Infinity, state),
    go(steps: number) {
      place += steps
      setTimeout(() => arrive({ state: entries[place] }))
    },
  })
  const pages = await vi.importActual<typeof Pages>('./pages')
  pages.startPages({ tabs: ['/home'], exists: () => true })
  const routes = () => pages.stack.value.map(({ route }) => route)
  return { ...pages, routes }
}

test('a page gets its values as text; what is asked for twice at once happens once', async () => {
  const { open, back, routes, topPage } = await startWith('#/home')
  const values = { itemid: 5, status: undefined, name: '' }
  const tap = () => open('/detail', values as never)
  // Both taps note /home as their page. At the second one's turn /detail is on top, so it does
  // nothing.
  await Promise.all([tap(), tap()])
  expect(routes()).toEqual(['/home', '/detail'])
  expect(topPage.value?.query).toEqual({ itemid: '5', name: '' })

  await open('/more')
  await Promise.all([back(), back()])
  expect(routes()).toEqual(['/home', '/detail'])
})

test('a page knows whether a link from outside has opened it', async () => {
  const { open, followOutside, topPage } = await startWith('#/web?urlid=a')
  expect(topPage.value?.isFromLink).toBe(true)
  await open('/web')
  expect(topPage.value?.isFromLink).toBeUndefined()
  let opened = Promise.resolve()
  // `open` builds its page before it queues the move, so the page is marked although followOutside
  // has ended by the time it shows.
  followOutside(() => (opened = open('/web')))
  await opened
  expect(topPage.value?.isFromLink).toBe(true)
})

test('what lies over all pages is closed first: by the back key, and before the user is led away', async () => {
  const { open, back, onBackKey, leadAway, routes } = await startWith('#/home')
  const lay = (follow = async () => {}, pageId?: string) => {
    const close = vi.fn(() => (free(), void Promise.resolve().then(follow)))
    const free = onBackKey(close, pageId)
    return close
  }
  const question = lay()
  await open('/detail')
  // The extra entry comes in a turn after that of `open`. A step back before it would leave
  // /detail instead of closing the question.
  await vi.waitFor(() => expect(history.state).toMatchObject({ over: true }))
  history.go(-1)
  await vi.waitFor(() => expect(question).toHaveBeenCalledOnce())
  expect(routes()).toEqual(['/home', '/detail'])

  const sheet = lay(undefined, 'its page')
  // the page goes back once its message was read
  const message = lay(back)
  // Closing the message queues its `back`, so /detail has gone before /more is asked for. That
  // `open` takes a turn of its own after leadAway's, hence the polling.
  await leadAway(() => void open('/more'))
  await vi.waitFor(() => expect(routes()).toEqual(['/home', '/more']))
  expect(message).toHaveBeenCalledOnce()
  expect(sheet).not.toHaveBeenCalled()
})
