/** Hands a call on to the operator's own service, since browsers refuse to call it directly. */
export async function passOn(apiBase: string, request: Request): Promise<Response> {
  const { pathname, search } = new URL(request.url)
  const headers = new Headers()
  for (const name of ['Content-Type', 'EnvConnection']) {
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
    return Response.json(
      { isSucess: false, message: '服务暂时不可用，请稍后再试' },
      { status: 502 },
    )
  }
}
