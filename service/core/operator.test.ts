/*
 * Sends requests through the whole service while a mock stands in for the global `fetch`, and
 * checks what goes out to the operator's hosts and what comes back. Settings and service are made
 * once and shared, before any test stubs `fetch`, so the service has to look `fetch` up at the
 * time of each call.
 */
import { expect, test, vi } from 'vitest'
import { readSettings } from '../../rules/settings'
import { createService } from '../app'
import { testWorld } from '../testing'

const base = 'https://operator.test'
const pictures = 'https://pictures.test/own'
/**
 * This base ends with a slash, yet the first test expects `base + path` with a single one, so the
 * slash has to be dropped on the way.
 */
const settings = readSettings({ API_BASE: `${base}/`, PICTURE_BASE: pictures })
const service = createService(settings, testWorld())

test("calls reach the operator's service as the app sent them, and a lost one is told", async () => {
  const fetch = vi.fn(
    async (_url: string, _request: RequestInit) => new Response('{"isSucess":true}'),
  )
  vi.stubGlobal('fetch', fetch)
  // The empty parameter after `?` and the `%20` would change if the query were parsed and put
  // together again, so this shows that it is handed on as it was written.
  const path = '/api/app/brand.php?&extra=a%20b%2B%E9%B9%AD'
  const headers = {
    'Content-Type': 'application/x-www-form-urlencoded',
    EnvConnection: 'test',
    Authorization: 'Bearer 1f',
    'Idempotency-Key': 'a',
    Cookie: 'own',
  }
  const ask = async () =>
    (await service.request(`/operator${path}`, { method: 'POST', headers, body: 'a=%2B' })).json()

  expect(await ask()).toEqual({ isSucess: true })
  const [address, sent] = fetch.mock.lastCall!
  expect(address).toBe(base + path)
  // The whole set is compared, so one header too many fails as well: `Cookie` must be missing.
  // `Headers` gives its names in lower case.
  expect(Object.fromEntries(sent.headers as Headers)).toEqual({
    authorization: 'Bearer 1f',
    'content-type': 'application/x-www-form-urlencoded',
    envconnection: 'test',
    'idempotency-key': 'a',
  })
  expect(Buffer.from(sent.body as ArrayBuffer).toString()).toBe('a=%2B')

  // The header tells a lost connection from a 502 that the operator's server itself answered,
  // which would be passed on without it.
  fetch.mockRejectedValue(new TypeError('fetch failed'))
  const lost = await service.request(`/operator${path}`)
  expect([lost.status, lost.headers.get('X-No-Answer')]).toEqual([502, 'true'])
})

test('files come from below the base alone', async () => {
  const fetch = vi.fn(async (_url: string) => new Response('…'))
  vi.stubGlobal('fetch', fetch)
  const ask = (path: string, method = 'GET') => service.request(path, { method })
  await ask('/operator/image/a%20b.png?v=1')
  expect(fetch.mock.lastCall![0]).toBe(`${base}/image/a%20b.png?v=1`)

  fetch.mockClear()
  // Parsing the address already turns `/operator/../a` and its `%2e%2e` form into `/a`, which no
  // longer lies below the place; `..%2F` survives the parsing and has to be refused by `passOn`.
  const others = ['/operator', '/operator/../a', '/operator/%2e%2e/a', '/operator/..%2Fa']
  for (const path of [...others, '/operator/..%5Ca', '/%6Fperator/a', '/operator.test/a']) {
    expect((await ask(path)).status).toBe(404)
  }
  expect((await ask('/operator/image/a.png', 'POST')).status).toBe(404)
  expect(fetch).not.toHaveBeenCalled()

  const leadTo = (Location: string) =>
    fetch.mockResolvedValue(new Response(null, { status: 302, headers: { Location } }))
  leadTo('/uploads/a.png')
  expect((await ask('/operator/a')).headers.get('Location')).toBe('/operator/uploads/a.png')
  // Another host makes `pathBelow` throw within the `try` of `passOn`, so the app gets the answer
  // for a lost connection and no `Location`.
  leadTo('http://127.0.0.1/')
  expect((await ask('/operator/a')).status).toBe(502)
})

test('the host of the pictures is asked for pictures, and learns of no login', async () => {
  const fetch = vi.fn(async (_url: string, _request: RequestInit) => new Response('…'))
  vi.stubGlobal('fetch', fetch)
  const ask = (path: string, method = 'GET') =>
    service.request(`/operator-pictures${path}`, {
      method,
      headers: { Authorization: 'Bearer 1f' },
    })
  expect(await (await ask('/a%20b.png?v=1')).text()).toBe('…')
  const [address, { headers }] = fetch.mock.lastCall!
  // Spreading `Headers` gives a pair for each header, so a list with the address alone also proves
  // that none was sent.
  expect([address, ...(headers as Headers)]).toEqual([`${pictures}/a%20b.png?v=1`])

  fetch.mockClear()
  expect((await ask('/a.png', 'POST')).status).toBe(404)
  for (const path of ['', '/../a', '/%2e%2e/a', '/..%2Fa', '/..%5Ca', '.test/a']) {
    expect((await ask(path)).status).toBe(404)
  }
  expect(fetch).not.toHaveBeenCalled()
  // The host is the right one, but the base includes `/own`, and this leads out of it.
  const leading = { Location: 'https://pictures.test/a' }
  fetch.mockResolvedValue(new Response(null, { status: 302, headers: leading }))
  expect((await ask('/a')).status).toBe(502)
})
