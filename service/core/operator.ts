/**
 * Hands on to one of the operator's own hosts what the app asks for below a place of this server, such
 * as "/operator", since browsers refuse to read from there directly. Where that gives no answer, the
 * app learns of a lost connection and not of a refusal.
 */
export async function passOn(base: string, request: Request): Promise<Response> {
  const { pathname, search } = new URL(request.url)
  const [, place, path] = /^(\/[\w-]+)(\/.+)$/.exec(pathname) ?? []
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
    const address = base + path + search
    const answer = await fetch(address, { method, headers, body, redirect: 'manual' })
    const told = new Headers({
      'Content-Type': answer.headers.get('Content-Type') ?? 'application/json',
    })
    const next = answer.headers.get('Location')
    if (next) told.set('Location', place + pathBelow(base, new URL(next, address)))
    return new Response(answer.body, { status: answer.status, headers: told })
  } catch (failure) {
    const { message, cause } = failure as Error & { cause?: { code?: string } }
    console.error(`No answer from ${base}: ${cause?.code ?? message}`)
    return new Response(null, { status: 502, headers: { 'X-No-Answer': 'true' } })
  }
}

/** What the operator's host leads to; nobody is led to other hosts. */
function pathBelow(base: string, { href, origin }: URL): string {
  if (!href.startsWith(`${base}/`)) throw new Error(`it leads to ${origin}`)
  return href.slice(base.length)
}
