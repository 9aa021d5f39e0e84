import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, vi } from 'vitest'
import { readSettings } from '@rules/settings'
import { createService } from '../../service/app'
import { testWorld } from '../../service/testing'
import { chosenManner, speak } from './operator'

/*
 * Logic runs without a browser: this file gives it the little of one that the platform's modules
 * read, records its moves through the app, and lets the local service answer its calls.
 */
const stored = new Map<string, string>()
const localStorage = {
  get length() {
    return stored.size
  },
  key: (place: number) => [...stored.keys()][place] ?? null,
  getItem: (key: string) => stored.get(key) ?? null,
  setItem: (key: string, value: string) => void stored.set(key, value),
  removeItem: (key: string) => void stored.delete(key),
}

const settings = readSettings({
  DATA_FILE: join(mkdtempSync(join(tmpdir(), 'service-')), 'data.json'),
})

vi.stubGlobal('localStorage', localStorage)
vi.stubGlobal('navigator', { onLine: true })
vi.stubGlobal('location', { origin: 'http://localhost', href: 'http://localhost/' })
vi.stubGlobal('addEventListener', () => {})
vi.stubGlobal('document', {
  getElementById: () => ({ textContent: JSON.stringify(settings) }),
  createElement: () => ({}),
})

vi.mock('@/platform/pages', async (original) => ({
  ...(await original<object>()),
  open: vi.fn(),
  redirect: vi.fn(),
  switchTab: vi.fn(),
  back: vi.fn(),
}))

const service = createService(
  settings,
  testWorld(() => Date.now()),
)
const manner = chosenManner()

/** As the operator's service, it knows whose money is meant by `auth` alone. */
const aboutMoney = /\/(envcash|credit|cardpack|(wx)?redpacket)\.php/

async function serve(url: string, request?: RequestInit): Promise<Response> {
  const headers = new Headers(request?.headers)
  if (aboutMoney.test(url)) headers.delete('Authorization')
  const answer = await service.request(url, { ...request, headers })
  return manner && url.includes('/api/app/') ? speak(manner, answer) : answer
}

beforeEach(async () => {
  stored.clear()
  ;(await import('@/platform/storage')).clearStorage()
  vi.clearAllMocks()
  vi.stubGlobal('fetch', vi.fn(serve))
})
