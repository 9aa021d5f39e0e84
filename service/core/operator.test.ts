import { expect, test, vi } from 'vitest'
import { readSettings } from '../../rules/settings'
import { createService } from '../app'
import { testWorld } from '../testing'

test("calls reach the operator's service as the app sent them, and a lost one is told", async () => {
  const service = createService(readSettings({ API_BASE: 'https://operator.test/' }), testWorld())
  const fetch = vi.fn(
    async (_url: string, _request: RequestInit) => new Response('{"isSucess":true}'),
  )
  vi.stubGlobal('fetch', fetch)
  const path = '/api/app/brand.php?&extra=a%20b%2B%E9%B9%AD'
  const headers = {
    'Content-Type': 'application/x-www-form-urlencoded',
    EnvConnection: 'test',
    Authorization: 'Bearer 1f',
    'Idempotency-Key': 'a',
    Cookie: 'own',
  }
  const ask = async () =>
    (await service.request(path, { method: 'POST', headers, body: 'a=%2B' })).json()

  expect(await ask()).toEqual({ isSucess: true })
  const [address, sent] = fetch.mock.lastCall!
  expect(address).toBe(`https://operator.test${path}`)
  expect(Object.fromEntries(sent.headers as Headers)).toEqual({
    authorization: 'Bearer 1f',
    'content-type': 'application/x-www-form-urlencoded',
    envconnection: 'test',
    'idempotency-key': 'a',
  })
  expect(Buffer.from(sent.body as ArrayBuffer).toString()).toBe('a=%2B')

  const tree = await service.request('/file/script/minicitykvt.js')
  expect(await tree.json()).toEqual({ isSucess: true })

  fetch.mockRejectedValue(new TypeError('fetch failed'))
  const lost = await service.request(path)
  expect([lost.status, lost.headers.get('X-No-Answer')]).toEqual([502, 'true'])
})
