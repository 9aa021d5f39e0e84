/*
 * Checks the card pack through its endpoints: what waits in list1, what moves to list2 once
 * claimed and to list3 once its time is over, and what this does to the money, the mall's orders
 * and the bubble. The tests share a clock, a service and a login, all set anew before each one.
 * Moving the clock lets them cross a deadline without waiting.
 */
import { beforeEach, expect, test } from 'vitest'
import { askService, morning, openService, type Service } from '../testing'

let now: number
let service: Service
let auth: string

// The service reads the clock through a closure, so a test moves time by changing now. The token
// is emptied before the login, since ask sends it along and the last one came from an earlier
// service.
beforeEach(async () => {
  now = morning
  service = openService(() => now)
  auth = ''
  auth = (await ask('member/login', { username: 'luniao', password: 'luniao123' })).data.token
})

const ask = (endpoint: string, values = {}) => askService(service, endpoint, { auth, ...values })

type Row = Record<string, unknown>
const goods = async () => (await ask('cardpack/mall')).data
const isTooLight = ({ button }: Row) => button === '重量未达标'

test('a pickup that was too light brings money in place of its gift, once', async () => {
  const rows: Row[] = (await goods()).list1
  const { brandorderid, renew_bonus } = rows.find(isTooLight)!
  const money = async () => (await ask('envcash/cashlist')).data.fufei_amount
  const before = await money()
  const exchange = () => ask('promotionrenew/change_equity', { brandorderid })
  expect(await exchange()).toMatchObject({ isSucess: true })
  expect(await exchange()).toMatchObject({ isSucess: false })
  expect(await money()).toBeCloseTo(before + Number(renew_bonus))
  expect((await goods()).list1).toHaveLength(rows.length - 1)
})

test('the gift of a pickup that weighs enough is sent by itself', async () => {
  const address = { name: '陈小鹭', mobile: '13800000001', address: '漕溪北路398弄12号' }
  const region = { province: '上海市', city: '上海市', district: '徐汇区' }
  const gift = { fixed_type: 'fixed_renew', fixed_content: '7103', weight: '20-50KG' }
  // The Swedish locale writes year-month-day in local time, whereas toISOString would give the day
  // in UTC.
  const date = new Date(now + 86_400_000).toLocaleDateString('sv-SE')
  const time = { date, brandtime: '10:00', brandendtime: '12:00' }
  const booked = await ask('form/add', { ...address, ...region, ...gift, ...time })
  expect(booked).toMatchObject({ isSucess: true })
  const id = booked.data.brand_order_id
  const find = (rows: Row[]) => rows.find(({ brandorderid }) => brandorderid === id)
  expect(find((await goods()).list1)).toMatchObject({ status: '1', button: '立即领取' })
  // Nothing is claimed here: the passing of time alone moves the row from list1 to list2 and gives
  // it an order of the mall.
  now += 20 * 60_000
  const sent = find((await goods()).list2)
  const orders: Row[] = (await ask('mall/orderlist', { buyer: 'luniao', status: '2' })).data
  expect(orders.map(({ itemid }) => itemid)).toContain(sent?.mall_order_id)
})

test('the bubble floats until the user has looked', async () => {
  const news = async () => (await ask('brand/brandlist')).welfaredata
  expect(await news()).toMatchObject({ clickstatus: '0' })
  await ask('cardpack/coupon')
  expect(await news()).toMatchObject({ clickstatus: '1' })
  const { brandorderid } = (await goods()).list1.find(isTooLight)
  await ask('promotionrenew/change_equity', { brandorderid })
  // This request also lowers the remembered count. Had 5 waited at the look, 4 wait now and 4 is
  // remembered, so the coupon that follows makes 5 > 4 and the bubble floats. Against the old 5 it
  // would not.
  expect(await news()).toMatchObject({ clickstatus: '1' })
  expect(await ask('promotioncoupon/cardtocoupon', { card_number: 'qln2026' })).toMatchObject({
    isSucess: true,
  })
  expect(await news()).toMatchObject({ clickstatus: '0' })
})

test('an adoption and a red packet can be had until the day that they name', async () => {
  const cat = async () => {
    const { lists } = (await ask('cardpack/other')).data
    return lists.find(({ title }: Row) => title === '橘猫小满的领养资格')
  }
  const { indate_time: lastDay, itemid: aid } = await cat()
  // Without an offset the text is read as local time: 23:00 still belongs to the last day, and an
  // hour later the next day has begun.
  now = Date.parse(`${lastDay}T23:00`)
  expect(await cat()).toMatchObject({ status: 1, indate_time: lastDay })
  now += 3_600_000
  expect(await cat()).toMatchObject({ status: 3, indate_time: lastDay })
  const contact = { aid, truename: '陈小鹭', mobile: '13800000001' }
  expect(await ask('promotionanimal/adoptorder', contact)).toMatchObject({ isSucess: false })

  const packets = async () => (await ask('cardpack/redpacket')).data
  const money = async () => (await ask('envcash/cashlist')).data.fufei_amount
  const [packet] = (await packets()).list1
  const before = await money()
  now = Date.parse(`${packet.indate.slice(-10)}T23:00`)
  expect((await packets()).list1).toContainEqual(packet)
  now += 3_600_000
  expect((await packets()).list3).toContainEqual({ ...packet, state: '3', status: '3' })
  // Opening the pickup of a packet that has run out must leave the money as it was.
  await ask('brand/orderinfo', { id: packet.brandorderid, version: 2 })
  expect(await money()).toBe(before)
})

test('a pet that reaches a level brings goods, which are sent once', async () => {
  for (const type of [3, 2, 1]) await ask('promotionanimal/adoptinteract', { type })
  const isPet = ({ promotion_type }: Row) => promotion_type === 'adopt_animal'
  const { itemid } = (await goods()).list1.find(isPet)
  const contact = { truename: '陈小鹭', mobile: '13800000001', address: '漕溪北路398弄12号' }
  const send = (more = {}) =>
    ask('promotionanimal/adoptorder', { type: 2, itemid, ...contact, ...more })
  expect(await send()).toMatchObject({ isSucess: true })
  expect(await send({ address: '别的地方1号' })).toMatchObject({ isSucess: false })
  // Matching against an array also compares its length, so a second row for the pet would fail
  // here.
  expect((await goods()).list2.filter(isPet)).toMatchObject([{ status: '2', title: /钥匙扣/ }])
})
