/*
 * Books the pickup of an old fridge at a local service and checks that its price follows from the
 * answers in words. The request is signed over the same names as the endpoint signs, sent once
 * with an answer missing and once complete, and the order is then read back.
 */
import { expect, test } from 'vitest'
import { readSettings } from '../../../rules/settings'
import { encodeStrictly, md5, writeQuery } from '../../../rules/signature'
import { askService, openService, samplePickup } from '../../testing'

const { applianceKey: appkey, applianceSecret } = readSettings({})

test('an order keeps the answers that give its price, whatever else it says of the appliance', async () => {
  const service = openService()
  const values = {
    action: 'form',
    method: 'add',
    version: 3,
    type: 'appliances',
    appkey,
    merchant_id: '1',
    username: 'luniao',
    channel: '',
    ...samplePickup,
    brandtime: '12:00',
    brandendtime: '19:00',
    weight: 180,
    remarks: '冰箱',
    outuid: '',
  }
  // `options` is added after signing and isn't part of the hash, so one signature serves both
  // orders.
  const sign = md5(writeQuery(values, /%/, encodeStrictly) + applianceSecret)
  const answers = ['双门', '能正常使用', '完好或轻微磨损']
  const order = (words: string[]) => {
    const said = words.map((word) => ({ values: [word] }))
    const thing = { type: '1', second_cate_id: 83, attr: [['全新']], whole_cate_name: said }
    return askService(service, 'kvt/form', { ...values, sign, options: JSON.stringify([thing]) })
  }
  // Without its first word the list has two answers for three questions, and each stands one place
  // too early.
  expect(await order(answers.slice(1))).toMatchObject({ message: '请先回答完所有问题' })
  const { id } = (await order(answers)).data
  // All three answers leave 100 percent, so the fridge keeps its full 180 yuan, which the order
  // carries as `weight`.
  expect((await askService(service, 'brand/orderinfo', { id })).data).toMatchObject({
    weight: '180',
    appliances_type: 1,
    appliances_options: { order_type: 1, attr: answers.join(' ') },
  })
})
