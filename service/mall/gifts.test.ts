/*
 * Tests how a gift is ordered, paid for, sent and taken back, by asking a fresh service for each
 * test through its endpoints. Time stands still unless a test moves `minutes`, which the service's
 * clock reads whenever it is asked. The helpers build on each other: `order` signs and places,
 * `pay` settles the postage, and `take` does both, handing on the refusal's text where there is
 * one, so a test can compare either outcome with one string.
 */
import { beforeEach, expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { signRequest } from '../../rules/signature'
import { askService, morning, openService, samplePickup, type Service, stepsTo } from '../testing'

/**
 * `order` signs with the key and secret from here, so they have to agree with those the service
 * checks against.
 */
const settings = readSettings({})
let minutes = 0
let service: Service
const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)

beforeEach(() => {
  minutes = 0
  // The function closes over `minutes`, so setting it later moves the clock of a service that is
  // already open.
  service = openService(() => morning + minutes * 60_000)
})

const book = (values: object) =>
  ask('form/add', { ...samplePickup, weight: '10-20KG', date: '2026-12-25', ...values })

/** Orders a gift; gives what the service says when it refuses, or the order's number. */
async function order(itemid: string, brandorderid = '', number = 1): Promise<string> {
  const line = {
    itemid,
    number,
    amount: '0.00',
    integral: '0.00',
    buyer_name: '陈小鹭',
    buyer_mobile: '13800000001',
    buyer_address: '漕溪北路398弄12号',
  }
  const signed = { appkey: settings.appKey, brandorderid, coupon_id: '', recharge_mobile: '' }
  const values = { ...signed, version: 4, welfaretype: 'renewstatus' }
  // Number, amount, coins and count of the line in one string, "71010.000.001" for one piece of
  // 7101. It has to repeat the values of `line`; it goes into the signature only and isn't sent.
  const mainstr = `${itemid}0.000.00${number}`
  const sign = signRequest({ ...values, mainstr }, settings.appSecret)
  const placed = await ask('mall/order', { ...values, sign, odatas: JSON.stringify([line]) })
  return placed.isSucess ? placed.data.id : placed.message
}

/** Pays the postage, if any; gives the number of the order again. */
async function pay(id: string): Promise<string> {
  const payment = { out_trade_no: id, subject: '礼品', total_amount: 8 }
  const { data } = await ask('alisign/get_sign', payment)
  // A gift without anything to pay gets no data here, and the payment page is skipped.
  if (data) await service.request('/alipay/pay', { method: 'POST', body: data.sign })
  const paid = await ask('mall/pay', { id, buyer: 'luniao' })
  return paid.isSucess ? id : paid.message
}

async function take(...gift: Parameters<typeof order>): Promise<string> {
  const id = await order(...gift)
  // An order's number is all digits; anything else is a refusal, which must not be paid for.
  return /^\d+$/.test(id) ? pay(id) : id
}

const statusOf = async (itemid: string) =>
  (await ask('mall/ordershow', { itemid })).data[0].status_text

// The refused booking is what makes the offer, so the first attempt fails. Both orders can be
// placed because only paid ones count as the gift taken; paying the first then shuts out the
// second. No pickup has to be weighed for an offered gift, so it is on its way six minutes later.
test('whoever is refused a pickup gets the gift that is offered, once', async () => {
  expect(await take('7101')).toBe('先预约一次旧衣回收，就能带走这件礼品')
  const refusal = { isSucess: false, code: 103 }
  expect(await book({ province: '海南省' })).toMatchObject(refusal)
  expect(await take('7101', '', 20)).toBe('每笔回收订单只能带走一件礼品')
  const [gift, second] = [await order('7101'), await order('7102')]
  expect(await pay(gift)).toBe(gift)
  expect(await pay(second)).toBe('这份礼品已经领取过了')
  expect(await order('7105')).toBe('这份礼品已经领取过了')
  minutes = 2
  expect(await book({ province: '海南省' })).not.toMatchObject(refusal)
  minutes = 6
  expect(await statusOf(gift)).toBe('待收货')
})

// The pickup brings 7104, so 7107 is refused for it, and the one booked for coins brings no gift
// at all. The sending time counts from the weighing, not from the payment, which is why the status
// changes only six minutes after 'signed'.
test('a pickup brings its own gift, which is sent once the clothes are weighed', async () => {
  const id = (await book({ channel: '7104' })).data.brand_order_id
  const other = (await book({ fixed_type: 'fixed_credit' })).data.brand_order_id
  expect(await take('7107', id)).toBe('先预约一次旧衣回收，就能带走这件礼品')
  expect(await take('7104', other)).toBe('先预约一次旧衣回收，就能带走这件礼品')
  const gift = await take('7104', id)
  expect(await take('7104', id)).toBe('这份礼品已经领取过了')
  minutes = stepsTo('collecting')
  expect(await statusOf(gift)).toBe('待发货')
  minutes = stepsTo('signed')
  expect(await statusOf(gift)).toBe('待发货')
  minutes += 6
  expect(await statusOf(gift)).toBe('待收货')
})

// Each row holds the end of the title, the booked weight and the step that spoils the gift. The
// second only moves the clock to the weighing, where 5-10KG falls short.
test.each([
  ['is cancelled', '10-20KG', (id: string) => ask('brand/delete', { id, cancelreason: '没空' })],
  ['is too light', '5-10KG', () => Promise.resolve((minutes = stepsTo('signed')))],
])('the postage of a gift goes back when its pickup %s', async (_, weight, spoil) => {
  // this one needs eight kilograms
  const id = (await book({ channel: '7109', weight })).data.brand_order_id
  const gift = await take('7109', id)
  expect(await statusOf(gift)).toBe('待发货')
  await spoil(id)
  expect(await statusOf(gift)).toBe('已退款')
  // A refunded line no longer counts as the gift taken, so this refusal comes from the pickup,
  // which brings nothing any more.
  expect(await take('7109', id)).toBe('先预约一次旧衣回收，就能带走这件礼品')
})

// Nobody orders this gift: it appears in the order list after the weighing, with the address given
// before. From then on the address is fixed.
test('a gift goes where its user says, until it is sent', async () => {
  const gift = { fixed_type: 'fixed_renew', fixed_content: '7101' }
  const id = (await book(gift)).data.brand_order_id
  const send = (brandorderid: string, address: string) =>
    ask('user/addrenewaddress', { brandorderid, address, name: '陈建国', mobile: '13900000028' })
  expect(await send(id, '玉林西路147号')).toMatchObject({ message: '收货地址已确认' })
  minutes = stepsTo('signed')
  const [{ itemid }] = (await ask('mall/orderlist')).data
  const [sent] = (await ask('mall/ordershow', { itemid })).data
  expect([sent.pickup, sent.buyer_address]).toEqual([id, '玉林西路147号'])
  // the second one was too light for its gift
  for (const over of [id, '5038172649150386']) {
    expect(await send(over, '文三路100号')).toMatchObject({ isSucess: false })
  }
})

test('a gift that came by itself is offered no more once it was given back', async () => {
  const gift = { channel: '7101', fixed_type: 'fixed_renew', fixed_content: '7101' }
  const id = (await book(gift)).data.brand_order_id
  minutes = stepsTo('signed')
  const lines: { pickup?: string; itemid: string }[] = (await ask('mall/orderlist')).data
  const { itemid } = lines.find(({ pickup }) => pickup === id)!
  expect(await ask('mall/orderrefund', { id: itemid })).toMatchObject({ message: '退款成功' })
  // The refunded gift has left the first list and stands in the third.
  const { list1, list3 } = (await ask('cardpack/mall')).data
  const isGift = ({ brandorderid }: { brandorderid?: string }) => brandorderid === id
  expect([list1.some(isGift), list3.some(isGift)]).toEqual([false, true])
})
