/*
 * Places and cancels phone orders through one service that the tests here share, on a clock that
 * moves only when a test sets minutes.
 */
import { expect, test } from 'vitest'
import { askService, openService, samplePickup } from '../../testing'

const start = new Date('2026-12-24T09:00').getTime()
let minutes = 0
const service = openService(() => start + minutes * 60_000)

const ask = (action: string, values = {}) => askService(service, `ostravin/${action}`, values)

/** An order for a phone that somebody has just had priced. */
async function priced() {
  // One option for each of the seven questions that need an answer; 21 is the first of the second
  // question and leaves 112 percent, the others leave 100.
  const { data } = await ask('assess', { productId: 24, optionStr: '11,21,31,41,51,61,71' })
  return { ...samplePickup, assess_id: data.data.assess_id, starttime: '14:00', endtime: '16:00' }
}

test('a quote sells one phone', async () => {
  const order = await priced()
  expect(await ask('create', order)).toMatchObject({ isSucess: true })
  expect(await ask('create', order)).toMatchObject({ message: '估价已经失效，请重新估价' })
})

test.each([1, 2])('an order of type %i is cancelled until the phone was fetched', async (type) => {
  const orders = [await priced(), await priced()]
  // The case before leaves the shared clock at 2, so it goes back before the orders are placed.
  minutes = 0
  const ids = []
  for (const order of orders) ids.push((await ask('create', { ...order, type })).data.id)
  minutes = 1
  expect(await ask('cancel', { id: ids[0] })).toMatchObject({ isSucess: true })
  minutes = 2
  expect(await ask('cancel', { id: ids[1] })).toMatchObject({ isSucess: false })
})
