import { mkdtempSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type HttpBindings, serve } from '@hono/node-server'
import { readSettings } from '../rules/settings'
import { createService } from '../service/app'

/** The answer to a call as the app gets it; none when it gets lost, after the service has acted. */
export type Respond = (
  answer: Response,
  url: string,
) => Response | undefined | Promise<Response | undefined>

/**
 * An operator's service of its own, for an app that is opened with its address as `API_BASE`. It
 * does what it is asked; `respond` changes the answer, or lets it get lost by giving none.
 */
export async function startOperator(environment: Record<string, string>, respond: Respond) {
  const dataFile = join(mkdtempSync(join(tmpdir(), 'operator-')), 'data.json')
  const service = createService(readSettings({ ...environment, DATA_FILE: dataFile }))
  const answer = async (request: Request, { outgoing }: HttpBindings) => {
    const response = await respond(await service.fetch(request), request.url)
    if (!response) outgoing.destroy()
    return response ?? new Response()
  }
  return new Promise<{ address: string; stop: () => void }>((resolve) => {
    const server = serve({ fetch: answer as never, port: 0 }, ({ port }: AddressInfo) =>
      resolve({ address: `http://localhost:${port}`, stop: () => server.close() }),
    )
  })
}
