/**
 * Hands on to the operator's own service what the app asks for below "/operator", since browsers
 * refuse to read from there directly. Where that gives no answer, the app learns of a lost connection
 * and not of a refusal.
 */
export async function passOn(apiBase: string, request: Request): Promise<Response> {
  const { pathname, search } = new URL(request.url)
  const [, path] = /^\/operator(\/.+)$/.exec(pathname) ?? []
  // the address has lost its "..", but for those that only the operator's server would read
  if (!path || /%2f|%5c/i.test(path)) return new Response(null, { status: 404 })
  const headers = new Headers()
  const names = ['Content-Type', 'EnvConnection', 'Authorization', 'Idempotency-Key']
  for (const name of names) {
    const value = request.headers.get(name)
    if (value) headers.set(name, value)
  }
  const { method } = request
  const body = method === 'POST' ? await request.arrayBuffer() : undefined
  try {
    const address = apiBase + path + search
    const answer = await fetch(address, { method, headers, body, redirect: 'manual' })
    const told = new Headers({
      'Content-Type': answer.headers.get('Content-Type') ?? 'application/json',
    })
    const next = answer.headers.get('Location')
    if (next) told.set('Location', ownAddress(apiBase, new URL(next, address)))
    return new Response(answer.body, { status: answer.status, headers: told })
  } catch (failure) {
    const { message, cause } = failure as Error & { cause?: { code?: string } }
    console.error(`No answer from ${apiBase}: ${cause?.code ?? message}`)
    return new Response(null, { status: 502, headers: { 'X-No-Answer': 'true' } })
  }
}

/** Where the app finds what the operator's service leads to; nobody is led to other hosts. */
function ownAddress(apiBase: string, { href, origin }: URL): string {
  if (!href.startsWith(`${apiBase}/`)) throw new Error(`it leads to ${origin}`)
  return `/operator${href.slice(apiBase.length)}`
}
