/*
 * Tests the membership through its endpoints, against a service opened anew for each test. The
 * service's clock is start plus minutes, so a test travels in time by setting minutes between two
 * requests. Most requests come from the sample account luniao, at level 3; logInAsQingye supplies
 * the one at level 6.
 */
import { beforeEach, expect, test } from 'vitest'
import { deduct } from '../../rules/topUp'
import { readSettings } from '../../rules/settings'
import { smsCodeProof } from '../../rules/signature'
import { askService, openService, type Service } from '../testing'

/**
 * Without a zone this is local time, as are the calendar days that the growth rules work with.
 */
const start = new Date('2026-12-24T08:00').getTime()
let minutes: number
let service: Service

beforeEach(() => {
  minutes = 0
  // The clock is a function that reads minutes at each call, so a later change takes effect
  // without opening the service again.
  service = openService(() => start + minutes * 60_000)
})

/**
 * The given values come last, so the result of logInAsQingye replaces the buyer set here.
 */
const ask = (endpoint: string, values = {}) =>
  askService(service, endpoint, { buyer: 'luniao', ...values })

const growth = async () => (await ask('membervip/growth')).data

/** The sample account of the highest level, which has no password. */
async function logInAsQingye() {
  const mobile = '13800000106'
  // The proof covers the number and the time 5, so the request below has to send the same two.
  const sign = smsCodeProof(mobile, readSettings({}).salt, 5)
  await ask('brand/send_sms', { mobile, timestrap: 5, sign, auth: '' })
  const { data } = await ask('brand/register_login', { mobile, mobilecode: '123456', auth: '' })
  return { username: 'qingye', buyer: 'qingye', auth: data.token }
}

test('the growth value is made of what the account is worth and of the last thirteen months', async () => {
  const own = await growth()
  expect(own.growths).toBe(own.base_growth + own.growth)
  expect((await ask('membervip/vipinterest_new')).data.vip).toBe(3)
  // after thirteen months all of it is too old
  minutes = 60 * 24 * 31 * 13
  // 403 days lead to the end of January 2028. Counting then starts on 1 January 2027, which leaves
  // out whatever was gained up to the start of the test.
  expect((await growth()).growth).toBeLessThan(own.growth)
  expect((await ask('membervip/vipinterest_new')).data.vip).toBe(1)
})

test('a level ends with the last day that is told, unless the base score holds it', async () => {
  const tip = (await growth()).vip_expire_tip
  const [year, month, day] = tip.match(/\d+/g).map(Number)
  const level = async () => (await ask('user/userinfo')).data.member_vip
  // Minutes from the start to the midnight after the last day told; Date carries day + 1 over the
  // end of a month. One minute earlier the level must still be 3.
  const midnight = (new Date(year, month - 1, day + 1).getTime() - start) / 60_000
  minutes = midnight - 1
  expect([await level(), (await growth()).vip_expire_tip]).toEqual([3, tip])
  minutes = midnight
  expect([await level(), (await growth()).vip_expire_tip]).toEqual([1, ''])
})

test('a task of the day is done once, the sign-in also on a day that brings no growth', async () => {
  const before = await growth()
  for (let visit = 0; visit < 3; visit++) await ask('point/point', { point_channel: 'sq_browse' })
  await ask('user/qiandao')
  const { growth: gained, growth_task: tasks } = await growth()
  // Three visits and a sign-in raise the growth by one in all: the repeated visits add nothing,
  // and neither does the sign-in on this day.
  expect(gained).toBe(before.growth + 1)
  const done = tasks.day.filter((task: { is_done: number }) => task.is_done)
  expect(done.map((task: { title: string }) => task.title)).toEqual(['每日签到', '逛逛社区'])
})

test('the gift of a level comes once, for enough clothes and to a whole address', async () => {
  const claim = (values = {}) => ask('membervip/getinterest', { type: 'gift', ...values })
  const contact = { truename: '陈小鹭', mobile: '13800000001', address: '漕溪北路398弄' }
  // Refused for want of an address. The same account succeeds two claims later, which shows that a
  // refused order leaves no mark of a claimed gift.
  expect(await claim()).toMatchObject({ isSucess: false, message: /收货/ })
  // The contact is complete here, so the refusal can only come from the weight, which claimGift
  // checks before it orders.
  expect(await claim({ ...contact, ...(await logInAsQingye()) })).toMatchObject({
    message: /回收满/,
  })
  expect(await claim(contact)).toMatchObject({ isSucess: true })
  expect(await claim(contact)).toMatchObject({ isSucess: false })
  // Index 2 is the row of V3, the level of this account.
  const [gift] = (await ask('membervip/vipinterest_new')).data.gift[2]
  expect(gift).toMatchObject({ button: '已领取', mall_order_id: expect.stringMatching(/^\d+$/) })
})

test('a level has its coupon each month; a high one is paid out without a review', async () => {
  const qingye = await logInAsQingye()
  const claim = async (did: string) =>
    (await ask('promotioncoupon/get', { ...qingye, did, at: minutes })).isSucess
  // At V6 the coupon of V5 is refused, the own one is given, and a second one in the same month is
  // refused.
  expect([await claim('vip5'), await claim('vip6'), await claim('vip6')]).toEqual([
    false,
    true,
    false,
  ])
  // Eight days after 24 December is 1 January, a new month with a new coupon.
  minutes = 60 * 24 * 8
  expect(await claim('vip6')).toBe(true)

  await ask('aliapp/bind', { ...qingye, authcode: 'hers' })
  await ask('envcash/add', { ...qingye, type: 'fufei', app: 'qln', amount: 3 })
  const { data } = (await ask('envcash/reviewlist', { ...qingye, type: 'fufei' })).data
  // V6 lies above V5, where cashreview begins, so the payout is done at once.
  expect(data[0].statustext).toBe('提现成功')
})

test('the price of a bag for 300 coins follows the level of who asks', async () => {
  // The guest has no discount and gets an empty price. At V3 nine tenths of 300 are 270, at V6
  // eight tenths are 240.
  for (const [who, price] of [
    [{ username: '' }, ''],
    [{}, 270],
    [await logInAsQingye(), 240],
  ] as const) {
    const { data } = await ask('membervip/vipmalllist', who)
    const bag = { price: 300, points_discount_price: price }
    expect(data).toContainEqual(expect.objectContaining(bag))
  }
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
  // Splits the price of 30 into the coins that this balance may cover and the cash that remains.
  const { coins: amount, cash: integral } = deduct(before, 30)
  const order = { method: 'order', mallid: '811', recharge_mobile: '13700000099' }
  const buy = (sums: object) => ask('liferecharge/mobilerecharge', { ...order, ...sums })
  // Eight coins more than allowed are refused. The exact balance checked after the payment also
  // shows that this attempt took nothing.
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
  // Two minutes on, the paid order has moved from "2" to "6", the failed state.
  expect(await state()).toBe('6')
  minutes = 9
  // The states were read before this, and the balance is exactly the old one, so the coins came
  // back once and not with each request.
  expect(await credit()).toBe(before)
})
