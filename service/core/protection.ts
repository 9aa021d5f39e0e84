import { createHash } from 'node:crypto'
import type { MiddlewareHandler } from 'hono'

const policy = 'Content-Security-Policy'

/** Pictures, framed pages and calls may go to any host: an operator has its own. */
const always = "object-src 'none'; base-uri 'none'; form-action 'self'; frame-ancestors 'self'"

/** An answer counts only as what it says it is, only the app frames it, and it runs no scripts of its own. */
export const protect: MiddlewareHandler = async (call, next) => {
  await next()
  call.header('X-Content-Type-Options', 'nosniff')
  if (!call.res.headers.has(policy)) call.header(policy, `script-src 'none'; ${always}`)
}

/** Lets the app's page run the app's files, and the scripts that stand in it now. */
export function allowScripts(page: string): Record<string, string> {
  const scripts = page.matchAll(/<script(?: type="module")?>(.*?)<\/script>/gs)
  const hashes = Array.from(scripts, ([, code]) => {
    return ` 'sha256-${createHash('sha256').update(code).digest('base64')}'`
  })
  return { [policy]: `script-src 'self'${hashes.join('')}; ${always}` }
}
