/*
 * Plays a refund, a pickup and a shipped parcel through the service's endpoints and checks the
 * notice that each leaves behind.
 */
import { expect, test } from 'vitest'
import { askService, morning, openService, samplePickup, stepsTo } from '../testing'

test('a notice tells of a pickup that was weighed, a parcel that was sent and one that was refunded', async () => {
  let minutes = 0
  // The clock reads minutes anew at each call, so assigning to it moves the service's time
  // forward.
  const service = openService(() => morning + minutes * 60_000)
  const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)
  const notices = async (): Promise<string[]> =>
    (await ask('internalmessage/list', { type: 3 })).data.map(
      ({ content }: { content: string }) => content,
    )
  const before = (await notices()).length
  const parcels = async () => (await ask('mall/orderlist', { status: 2 })).data

  const [refunded] = await parcels()
  await ask('mall/orderrefund', { id: refunded.itemid })
  const gift = { fixed_type: 'fixed_renew', fixed_content: '7103', weight: '20-50KG' }
  const { data: pickup } = await ask('form/add', { ...samplePickup, ...gift })
  minutes = stepsTo('signed')
  const [sent] = await parcels()
  minutes += 6

  const told = await notices()
  // New messages go to the front of the box, so the latest event comes first and the refund last.
  // Slicing by the growth in length leaves out the sample notices.
  expect(told.slice(0, told.length - before)).toEqual([
    expect.stringMatching(`${sent.itemid}.*已发货`),
    expect.stringMatching(`${pickup.brand_order_id}.*公斤.*爱心已到账`),
    expect.stringMatching(`${refunded.itemid}.*已退款`),
  ])
})
