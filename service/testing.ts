import { createHash } from 'node:crypto'
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { orderStatus } from '../rules/orders'
import { readSettings } from '../rules/settings'
import { writeQuery } from '../rules/signature'
import { createService } from './app'
import { Store } from './core/store'
import { Chance, type World } from './core/world'
import { road } from './ledger/road'

export type Service = ReturnType<typeof createService>

/** When most tests take place. */
export const morning = Date.parse('2026-12-24T09:00')

/** A clock of the test's, and chance that goes the same way each time. */
export function testWorld(now = () => morning): World {
  let drawn = 0
  return { now, chance: new Chance(() => createHash('sha256').update(`${drawn++}`).digest()) }
}

const newFile = () => join(mkdtempSync(join(tmpdir(), 'service-')), 'data.json')

/** Data of a test's own. */
export function openStore(now?: () => number): Store {
  return new Store(newFile(), testWorld(now))
}

/** A local service for one test, with data of its own; `variables` are those of the environment. */
export function openService(now?: () => number, variables: Record<string, string> = {}): Service {
  return createService(readSettings({ DATA_FILE: newFile(), ...variables }), testWorld(now))
}

/** The login token of each service's sample account. */
const tokens = new WeakMap<Service, Promise<string>>()

async function logIn(service: Service): Promise<string> {
  const query = 'action=login&username=luniao&password=luniao123'
  return (await (await service.request(`/api/app/member.php?${query}`)).json()).data.token
}

/**
 * Asks an endpoint such as `user/userinfo` as the app does for the sample account, which proves itself.
 * Another user name, and an `auth` or `token` of the test's own, go out alone. Under a number it may
 * come again.
 */
export async function askService(
  service: Service,
  endpoint: string,
  values: object = {},
  number?: string,
) {
  const [php, action] = endpoint.split('/')
  const sent = { action, username: 'luniao', ...values }
  const query = writeQuery(sent)
  const headers = new Headers(number ? { 'Idempotency-Key': number } : {})
  if (sent.username === 'luniao' && !('auth' in sent) && !('token' in sent)) {
    if (!tokens.has(service)) tokens.set(service, logIn(service))
    headers.set('Authorization', `Bearer ${await tokens.get(service)}`)
  }
  return (await service.request(`/api/app/${php}.php?${query}`, { headers })).json()
}

/** How many steps after its booking a pickup reaches a state: minutes, unless the test sets another pace. */
export function stepsTo(state: keyof typeof orderStatus): number {
  return road.find(([status]) => status === orderStatus[state])![1]
}

/** A pickup of the sample account's on the day of most tests. */
export const samplePickup = {
  name: '陈小鹭',
  mobile: '13800000001',
  province: '上海市',
  city: '上海市',
  district: '徐汇区',
  address: '漕溪北路398弄12号',
  date: '2026-12-24',
}
