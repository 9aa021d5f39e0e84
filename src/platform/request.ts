import { isAnswered } from './connection'
import { settings } from './settings'
import { LostAnswer, numberOf, settleWish } from './wishes'

export interface Answer<Body = unknown> {
  statusCode: number
  data: Body
  /** the number that the request keeps, since this is no answer of the service's */
  wish?: string
}

/** How long an answer may take, in milliseconds; a server that has died behind a phone says nothing. */
const patience = 60_000

/** Ends a call that gets no answer. What is sent along has its own time. */
export const timeLimit = (size = 0) => AbortSignal.timeout(patience + Math.ceil(size / slowest))

/** The slowest line on which a file still counts as moving, in bytes for each millisecond. */
const slowest = 8

/** gives the login token, which proves to the service who asks */
let readToken = (): string | undefined => undefined

export function proveWith(token: typeof readToken): void {
  readToken = token
}

interface Request {
  url: string
  header?: Record<string, string>
  /** the fields of a form, or a form that holds a file; a request with a form is a POST */
  form?: Record<string, string> | FormData
}

/**
 * Sends a request and gives the answer back whatever its status is, its JSON read. It fails only
 * when no answer came.
 */
export async function request<Body>({ url, header, form }: Request): Promise<Answer<Body>> {
  const address = writeAddress(url)
  const proved = { ...header, ...proofFor(address) }
  // a file is told by its size
  const content = form instanceof FormData ? sizeOf(form) : form
  const wish = numberOf(JSON.stringify([address, proved, content]))
  try {
    const response = await send(address, {
      method: form ? 'POST' : 'GET',
      headers: { ...proved, ...(isService(address) && { 'Idempotency-Key': wish }) },
      body: form instanceof FormData ? form : form && new URLSearchParams(form),
      signal: timeLimit(sizeOf(form)),
    })
    const text = await response.text()
    isAnswered.value = true
    const answer = { statusCode: response.status, data: readBody(text) as Body }
    if (!isTold(address, answer)) return { ...answer, wish }
    settleWish(wish)
    return answer
  } catch (failure) {
    isAnswered.value = false
    throw new LostAnswer(wish, failure)
  }
}

async function send(address: string, options: RequestInit): Promise<Response> {
  const response = await fetch(address, options)
  if (response.headers.has('X-No-Answer')) throw new TypeError('no answer from the operator')
  return response
}

function sizeOf(form: Request['form']): number {
  const files = form instanceof FormData ? [...form.values()] : []
  return files.reduce((size, file) => size + (file instanceof Blob ? file.size : 0), 0)
}

/** Downloads a file: null when the answer is no success, and nothing when none came. */
export async function download(url: string): Promise<Blob | null | undefined> {
  const address = writeAddress(url)
  try {
    const response = await send(address, { headers: proofFor(address), signal: timeLimit() })
    return response.ok ? await response.blob() : null
  } catch {
    return undefined
  }
}

/** Whether the service itself has answered. A gateway's error page tells nothing, also in JSON. */
function isTold(address: string, { statusCode, data }: Answer): boolean {
  if (typeof data !== 'object' || !data) return false
  if (!isService(address) || statusCode < 400) return true
  if ('isSucess' in data || 'is_success' in data) return true
  return statusCode < 500 && ('code' in data || 'data' in data)
}

/** Whether an address is a call, here or at the operator's, and no picture or page beside the calls. */
const isService = (address: string) => /^(\/operator)?\/(api\/app|member)\//.test(address)

/** The header that tells the service, and nobody else, who asks. */
function proofFor(address: string): Record<string, string> {
  const token = isService(address) && readToken()
  return token ? { Authorization: `Bearer ${token}` } : {}
}

const lost: Record<string, string> = {
  ' ': '%20',
  '+': '%2B',
  '\n': '%0A',
  '\r': '%0D',
  '\t': '%09',
}

/**
 * Writes what a browser would drop from an address, or a server misread. Browsers refuse to read
 * from the operator's own hosts, so the app's server passes on what is asked for below these places.
 */
export function writeAddress(url: string): string {
  const places = { '/operator': settings.apiBase, '/operator-pictures': settings.pictureBase }
  const [place, base] = Object.entries(places).find(
    ([, host]) => URL.canParse(host) && url.startsWith(`${host}/`),
  ) ?? ['', '']
  return (place + url.slice(base.length)).replace(/[ +\n\r\t]/g, (character) => lost[character])
}

function readBody(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
