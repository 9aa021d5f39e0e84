/*
 * Checks that a pickup pays once and that what was paid outlives a change of pace. The first test
 * calls settleOrders directly, with hand-made calls at chosen seconds. The second runs two
 * services over one data file: the fast one earns, then the slow one has to show the same results.
 * The last looks at the app key of a sample pickup.
 */
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { timeText } from '../../rules/dates'
import { orderStatus } from '../../rules/orders'
import { readSettings } from '../../rules/settings'
import { createService } from '../app'
import type { Area } from '../area'
import {
  askService,
  morning,
  openService,
  openStore,
  samplePickup,
  type Service,
  stepsTo,
  testWorld,
} from '../testing'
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
  // Makes the call for a moment so many seconds after the start. The same area stands in it twice,
  // so a single payout has to be told two times.
  const at = (seconds: number) => {
    const now = start + seconds * 1000
    return { store, settings, now, areas: [area, area], text: () => '', need: () => '', token: '' }
  }
  // Without `standsAt` the pickup isn't held at one step but moves on with the clock; its id comes
  // from placeOrder.
  const { id: _, standsAt: __, ...pickup } = sampleOrder(start)('', 0, 0, {})
  const { id } = store.change(() => placeOrder(store, pickup))

  // A step lasts a second and the road ends at step 8, so the calls at 9 and 100 seconds settle a
  // pickup that has nothing left to get and must add nothing.
  for (const seconds of [1, 6, 7, 8, 9, 100]) store.change(() => settleOrders(at(seconds)))
  expect(told).toEqual([id, 'luniao', id, 'luniao'])
  const paid = entriesOf(at(100), users(store)[0]).filter(({ about }) => about === id)
  expect(paid.map(({ asset }) => asset)).toEqual(['coins', 'hearts', 'growth'])
})

test('what was paid stays so when the app starts at a slower pace: a pickup, a phone, and what a friend handed in', async () => {
  // The new directory holds no data yet, so the fast service starts afresh, while the slow one
  // finds what was stored here.
  const dataFile = join(mkdtempSync(join(tmpdir(), 'service-')), 'data.json')
  let now = morning
  const world = testWorld(() => now)
  const start = (pace: string) =>
    createService(readSettings({ DATA_FILE: dataFile, ORDER_STEP_SECONDS: pace }), world)
  // A step lasts 5 seconds, which the 5000 milliseconds further down count on.
  const fast = start('5')
  const pickup = { ...samplePickup, weight: '5-10KG', fixed_type: 'fixed_credit' }
  const { data } = await askService(fast, 'form/add', { ...pickup, channel: 'star_qinghe' })
  const id = data.brand_order_id
  const phone = { productId: 24, optionStr: '11,21,31,41,51,61,71' }
  const { assess_id } = (await askService(fast, 'ostravin/assess', phone)).data.data
  const sale = { ...samplePickup, assess_id, starttime: '14:00', endtime: '16:00' }
  const sold = (await askService(fast, 'ostravin/create', sale)).data
  const joined = await askService(fast, 'webln/bind', { username: '', code: 'partner' })
  const partner = { username: joined.data.username, auth: joined.data.zivud_auth }
  await askService(fast, 'envcash/qln_partner', partner)
  const firstFriend = async (service: Service) =>
    (await askService(service, 'envcash/communitylist', partner)).data.lists.at(-1)
  // a friend comes with the first step
  now += (1 + stepsTo('inTransit')) * 5000
  const friend = await firstFriend(fast)
  expect(friend.weight).toBeGreaterThan(0)
  const { credit } = (await askService(fast, 'user/userinfo')).data

  // Seven steps of 5 seconds make 35 seconds, less than one step of 60, so by the clock alone the
  // pickup would fall back to booked.
  const slow = start('60')
  const shown = (await askService(slow, 'brand/orderinfo', { id })).data
  expect(shown).toMatchObject({ status: orderStatus.inTransit, credit: expect.any(Number) })
  const times = shown.express_info[0].details.map(({ updated }: { updated: string }) => updated)
  // The next line proves that the newest time comes first, so this one check shows that none lies
  // in the future.
  expect(times[0] <= timeText(now)).toBe(true)
  expect(times).toEqual(times.toSorted().toReversed())
  const cancelled = await askService(slow, 'brand/delete', { id, cancelreason: '不想要了' })
  expect(cancelled).toMatchObject({ isSucess: false })
  expect(await askService(slow, 'ostravin/cancel', sold)).toMatchObject({ isSucess: false })
  const team = { channel: 'star_qinghe' }
  for (const page of ['homepage/show', 'promotionstar/star_user_list']) {
    expect(await askService(slow, page, team), page).toMatchObject({ isSucess: true })
  }
  expect(await firstFriend(slow)).toEqual(friend)
  // Equal coins mean that the slow start neither paid again nor took anything back.
  expect((await askService(slow, 'user/userinfo')).data.credit).toBe(credit)
})

test('sample pickups were booked in the app that the settings name', async () => {
  const service = openService(undefined, { APP_KEY: '0123456789abcdef' })
  // This sample pickup sets no app key of its own, so it shows the one from the settings.
  const { data } = await askService(service, 'brand/orderinfo', { id: '4820716935102846' })
  expect(data.appkey).toBe('0123456789abcdef')
})
