import { beforeEach, expect, test } from 'vitest'
import { deduct } from '../../rules/topUp'
import { askService, openService, type Service } from '../testing'

const start = new Date('2026-12-24T08:00').getTime()
let minutes: number
let service: Service

beforeEach(() => {
  minutes = 0
  service = openService(() => start + minutes * 60_000)
})

const ask = (endpoint: string, values = {}) =>
  askService(service, endpoint, { buyer: 'luniao', ...values })

const growth = async (username: string) => (await ask('membervip/growth', { username })).data

test('the growth value is made of what the account is worth and of the last thirteen months', async () => {
  const own = await growth('luniao')
  expect(own.growths).toBe(own.base_growth + own.growth)
  expect((await ask('membervip/vipinterest_new')).data.vip).toBe(3)
  // eight months later most of it is too old
  minutes = 60 * 24 * 31 * 11
  expect((await growth('luniao')).growth).toBeLessThan(own.growth)
  expect((await ask('membervip/vipinterest_new')).data.vip).toBe(2)
})

test('a visit counts once a day', async () => {
  const before = (await growth('luniao')).growth
  for (let visit = 0; visit < 3; visit++) await ask('point/point', { point_channel: 'book_browse' })
  expect((await growth('luniao')).growth).toBe(before + 1)
})

test('the gift of a level comes once, for enough clothes and to a whole address', async () => {
  const claim = (values = {}) => ask('membervip/getinterest', { type: 'gift', ...values })
  const contact = { truename: '陈小鹭', mobile: '13800000001', address: '漕溪北路398弄' }
  expect(await claim()).toMatchObject({ isSucess: false, message: /收货/ })
  expect(await claim({ ...contact, username: 'qingye' })).toMatchObject({ message: /回收满/ })
  expect(await claim(contact)).toMatchObject({ isSucess: true })
  expect(await claim(contact)).toMatchObject({ isSucess: false })
  const [gift] = (await ask('membervip/vipinterest_new')).data.gift[2]
  expect(gift).toMatchObject({ button: '已领取', mall_order_id: expect.stringMatching(/^\d+$/) })
})

test.each([
  ['', ''],
  ['luniao', 270],
  ['qingye', 240],
])('%s sees the price of a bag for 300 coins as its level says: %s', async (username, price) => {
  const { data } = await ask('membervip/vipmalllist', { username })
  expect(data).toContainEqual(expect.objectContaining({ price: 300, points_discount_price: price }))
})

/** The coins that the sample account has. */
async function credit(): Promise<number> {
  const answer = await service.request('/api/app/member.php', {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: 'action=login&username=luniao&password=luniao123',
  })
  return Number((await answer.json()).data.credit)
}

test('a top-up takes what its price allows, and comes back once when it fails', async () => {
  const before = await credit()
  const { coins: amount, cash: integral } = deduct(before, 30)
  const order = { method: 'order', mallid: '811', recharge_mobile: '13700000099' }
  const buy = (sums: object) => ask('liferecharge/mobilerecharge', { ...order, ...sums })
  expect(await buy({ amount: amount + 8, integral })).toMatchObject({ isSucess: false })
  const { id } = (await buy({ amount, integral })).data

  const { data } = await ask('alisign/get_sign', {
    out_trade_no: id,
    subject: '话费',
    total_amount: integral,
  })
  await service.request('/alipay/pay', { method: 'POST', body: data.sign })
  expect(await credit()).toBe(before - amount)
  const state = async () =>
    (await ask('liferecharge/mobilerecharge', { method: 'list', type: 'charge' })).data[0].status
  expect(await state()).toBe('2')
  minutes = 2
  expect(await state()).toBe('6')
  minutes = 9
  expect(await credit()).toBe(before)
})
