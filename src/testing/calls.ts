import { vi } from 'vitest'
import { areas } from '../../service/areas'

/**
 * The values of all calls that this test has sent to an endpoint, in their order: `form/add`, or
 * `form` whatever the action.
 */
export function sent(endpoint: string): Record<string, string>[] {
  proveName(endpoint)
  return vi
    .mocked(fetch)
    .mock.calls.map(([url, request]) => readCall(String(url), request))
    .filter((call) => isFor(endpoint, call))
    .map(({ values }) => values)
}

/**
 * Changes how an endpoint answers in this test. `answer` may call `serve` for what the service says:
 * before it waits, late; and when it throws after that, the answer got lost though the service acted.
 */
export function answerWith(endpoint: string, answer: Answer): void {
  proveName(endpoint)
  const fetchBefore = vi.mocked(fetch).getMockImplementation()!
  vi.mocked(fetch).mockImplementation(async (url, request) => {
    const serve = () => fetchBefore(url, request)
    const call = readCall(String(url), request)
    return isFor(endpoint, call) ? answer(serve, call.values) : serve()
  })
}

type Answer = (
  serve: () => Promise<Response>,
  values: Record<string, string>,
) => Response | Promise<Response>

interface Call {
  php: string
  values: Record<string, string>
}

function readCall(url: string, request?: RequestInit): Call {
  const { pathname, searchParams } = new URL(url, 'http://app')
  const form = request?.body instanceof URLSearchParams ? request.body : []
  const values = Object.fromEntries([...searchParams, ...form])
  return { php: /(\w*)\.php$/.exec(pathname)?.[1] ?? '', values }
}

function isFor(endpoint: string, { php, values }: Call): boolean {
  const [name, action = values.action] = endpoint.split('/')
  return php === name && values.action === action
}

/** A name with a slip in it would always say that nothing was sent. */
function proveName(endpoint: string): void {
  const names = areas.flatMap((area) => Object.keys(area.endpoints))
  const isKnown = names.some((name) => name === endpoint || name.startsWith(`${endpoint}/`))
  if (!isKnown) throw new Error(`The service has no endpoint ${endpoint}`)
}
