/** Hands a call on to the operator's own service, since browsers refuse to call it directly. */
export async function passOn(apiBase: string, request: Request): Promise<Response> {
  const { pathname, search } = new URL(request.url)
  const headers = new Headers()
  for (const name of ['Content-Type', 'EnvConnection']) {
    const value = request.headers.get(name)
    if (value) headers.set(name, value)
  }
  const answer = await fetch(apiBase + pathname + search, {
    method: request.method,
    headers,
    body: request.method === 'POST' ? await request.arrayBuffer() : undefined,
  })
  const type = answer.headers.get('Content-Type') ?? 'application/json'
  return new Response(answer.body, { status: answer.status, headers: { 'Content-Type': type } })
}
