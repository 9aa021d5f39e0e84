import { expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import type { Area } from '../area'
import { askService, openService, openStore } from '../testing'
import { entriesOf } from './entries'
import { placeOrder, settleOrders } from './orders'
import { sampleOrder } from './sampleOrder'
import { users } from './users'

test('a pickup is paid out once, and every area learns of it once', () => {
  const start = Date.parse('2026-12-01T10:00')
  const store = openStore(() => start)
  const told: string[] = []
  const area: Area = { endpoints: {}, onPayout: ({ id }, { username }) => told.push(id, username) }
  const settings = readSettings({ ORDER_STEP_SECONDS: '1' })
  const at = (seconds: number) => {
    const now = start + seconds * 1000
    return { store, settings, now, areas: [area, area], text: () => '', need: () => '', token: '' }
  }
  const { id: _, standsAt: __, ...pickup } = sampleOrder(start)('', 0, 0, {})
  const { id } = store.change(() => placeOrder(store, pickup))

  for (const seconds of [1, 6, 7, 8, 9, 100]) store.change(() => settleOrders(at(seconds)))
  expect(told).toEqual([id, 'luniao', id, 'luniao'])
  const paid = entriesOf(at(100), users(store)[0]).filter(({ about }) => about === id)
  expect(paid.map(({ asset }) => asset)).toEqual(['coins', 'hearts', 'growth'])
})

test('sample pickups were booked in the app that the settings name', async () => {
  const service = openService(undefined, { APP_KEY: '0123456789abcdef' })
  const { data } = await askService(service, 'brand/orderinfo', { id: '4820716935102846' })
  expect(data.appkey).toBe('0123456789abcdef')
})
