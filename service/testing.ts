import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { readSettings } from '../rules/settings'
import { writeQuery } from '../rules/signature'
import { createService } from './app'

export type Service = ReturnType<typeof createService>

/** A local service for one test, with data of its own; `now` is its clock. */
export function openService(now?: () => number): Service {
  const dataFile = join(tmpdir(), `service-${process.pid}-${Math.random()}`)
  return createService(readSettings({ DATA_FILE: dataFile }), now)
}

/** Asks an endpoint such as `user/userinfo`, as the sample account unless the values name another. */
export async function askService(service: Service, endpoint: string, values: object = {}) {
  const [php, action] = endpoint.split('/')
  const query = writeQuery({ action, username: 'luniao', ...values })
  return (await service.request(`/api/app/${php}.php?${query}`)).json()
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
