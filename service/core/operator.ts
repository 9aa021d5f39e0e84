/**
 * Hands a call on to the operator's own service, since browsers refuse to call it directly. Where
 * that gives no answer, the app learns of a lost connection and not of a refusal.
 */
export async function passOn(apiBase: string, request: Request): Promise<Response> {
  const { pathname, search } = new URL(request.url)
  const headers = new Headers()
  const names = ['Content-Type', 'EnvConnection', 'Authorization', 'Idempotency-Key']
  for (const name of names) {
    const value = request.headers.get(name)
    if (value) headers.set(name, value)
  }
  const { method } = request
  const body = method === 'POST' ? await request.arrayBuffer() : undefined
  try {
    const answer = await fetch(apiBase + pathname + search, { method, headers, body })
    const type = answer.headers.get('Content-Type') ?? 'application/json'
    return new Response(answer.body, { status: answer.status, headers: { 'Content-Type': type } })
  } catch (failure) {
    const { message, cause } = failure as Error & { cause?: { code?: string } }
    console.error(`No answer from ${apiBase}: ${cause?.code ?? message}`)
    return new Response(null, { status: 502, headers: { 'X-No-Answer': 'true' } })
  }
}
