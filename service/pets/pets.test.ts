/*
 * Tests the pet pages, tasks, pledges and reminders through their endpoints, as the app would call
 * them. Each test gets a new service whose clock is computed from the shared minutes, so assigning
 * to minutes moves time for the running service without waiting. The samples matter to the
 * numbers: the user luniao has a pet with 280 intimacy and 90 grams of food, and all care is due
 * at the start.
 */
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { askService, openService, samplePickup, type Service, stepsTo } from '../testing'

/**
 * Without a zone this is local time, in which the service also reckons its days and reminder
 * hours.
 */
const morning = new Date('2026-12-24T08:00').getTime()
let minutes: number
let service: Service

beforeEach(() => {
  minutes = 0
  // The function is handed over, not a time, so that later changes of minutes are seen.
  service = openService(() => morning + minutes * 60_000)
})

const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)

const pet = async () => (await ask('promotionanimal/adoptanimalshow')).data
const care = (type: number) => ask('promotionanimal/adoptinteract', { type })
const coins = async () => (await ask('heart/heartlist')).data.credit

test('care that is not due is refused, and comes again after its time', async () => {
  const before = await pet()
  expect((await care(1)).isSucess).toBe(true)
  expect(await care(1)).toMatchObject({ isSucess: false, message: /不饿/ })
  // 90 - 30 = 60 grams with the sample pet.
  const fed = { food: before.food - before.weight, feed_status: 0 }
  // a meal takes away nothing that waits to be cleaned
  expect(await pet()).toMatchObject({ ...fed, shovel_shit_status: 1 })
  // Past the six steps that a feeding waits.
  minutes = 7
  expect(await pet()).toMatchObject({ feed_status: 1, next_feed: '', shovel_shit_status: 1 })
})

test('at the moment that the page counts down to, the care is due', async () => {
  // 345 milliseconds after eight. The due time then has a fraction of a second, which the text
  // can't show; writeTime rounds up, as rounding down would name a moment at which care is still
  // refused.
  minutes = 0.345 / 60
  await care(1)
  const { next_feed } = await pet()
  minutes = (Date.parse(next_feed) - morning) / 60_000
  expect(await pet()).toMatchObject({ feed_status: 1, next_feed: '' })
})

test('all care of a day brings its coins once, and a level its gift', async () => {
  const before = await coins()
  // Cleaning goes first: the sample pet is dirty already, while a meal would make the next
  // cleaning wait.
  await care(3)
  await care(2)
  // 280 + 5 + 5 + 10 = 300, which is the start of level 4.
  expect((await care(1)).data).toMatchObject({ up_flag: 1, level: 4, get_gift: 1 })
  expect(await coins()).toBe(before + 6)
  // All waits are over, the longest being six steps, yet it is still the same day: care is
  // accepted, but the coins aren't given again.
  minutes = 10
  for (const type of [3, 2, 1]) expect((await care(type)).isSucess).toBe(true)
  expect(await coins()).toBe(before + 6)
})

test('each level brings a gift', async () => {
  const gifts: string[] = []
  // Watering adds 5 and waits four steps, so five minutes are enough each time. The fourth round
  // reaches 300 and the first gift, the twenty-fourth 400 and the second.
  for (; gifts.length < 2; minutes += 5) {
    const { up_flag, mall_title } = (await care(2)).data
    if (up_flag) gifts.push(mall_title)
  }
  expect(gifts).toEqual(['猫咪玩偶钥匙扣', '宠物双层食盆'])
})

test('the ranking holds every pet, and the own one also in front', async () => {
  const rank = async (username: string) =>
    (await ask('promotionanimal/intimacy_rank', { username })).data
  const own = { passport: '小鹭', intimacy: 280, level: 3 }
  const forOwner = await rank('luniao')
  expect([forOwner.line, forOwner.list[0]]).toMatchObject([1, own])
  // An empty username asks as a guest, for whom no row is put in front; the rest of the list must
  // be the same.
  const forGuest = await rank('')
  expect(forGuest).toEqual({ line: 0, list: forOwner.list.slice(1) })
  expect(forGuest.list).toContainEqual(expect.objectContaining(own))
})

test('a visit brings food once a day', async () => {
  const { food } = await pet()
  const visit = () => ask('point/point', { point_channel: 'book_store_browse' })
  await visit()
  await visit()
  expect((await pet()).food).toBe(food + 30)
  // Eight o'clock on the next day, when a visit counts again.
  minutes = 60 * 24
  await visit()
  expect((await pet()).food).toBe(food + 60)
})

test('a pickup of clothes brings food and stands as done for the day', async () => {
  const task = async () => (await ask('promotion/tasklist', { type: 'adopt' })).data[0]
  const { food } = await pet()
  expect(await task()).toMatchObject({ counter: 0, is_done: 0 })
  await ask('form/add', { ...samplePickup, weight: '10-20KG', fixed_type: 'fixed_credit' })
  // Moves the clock to the step at which the order is signed; until then the task is open.
  minutes = stepsTo('signed')
  expect((await pet()).food).toBeGreaterThan(food)
  expect(await task()).toMatchObject({ counter: 1, is_done: 1 })
  minutes = 60 * 24
  expect(await task()).toMatchObject({ counter: 0, is_done: 0 })

  const { food: kept } = await pet()
  // The clock already stands on the 25th, so the sample's date is moved along.
  const books = { ...samplePickup, date: '2026-12-25', type: 'book', weight: '5-30本' }
  expect((await ask('form/add', books)).isSucess).toBe(true)
  // Added, not assigned, as this order was placed a day after the first.
  minutes += stepsTo('signed')
  // A pickup of books leaves the food as it was.
  expect((await pet()).food).toBe(kept)
})

test('a day of travelling green counts once its post is accepted, and brings its coins once', async () => {
  const { token: auth } = (await ask('member/login', { password: 'luniao123' })).data
  const post = () => ask('club/add', { gid: 958, content: '今天骑车上班', auth })
  const status = async () => (await ask('promotion/carbonquery')).data
  const before = await coins()
  expect((await post()).isSucess).toBe(true)
  // is_club looks for a post of today that isn't refused, so it is 1 at once; did_days waits until
  // the post has passed.
  expect(await status()).toMatchObject({ is_club: 1, did_days: 0 })
  minutes = 2
  // say_days is 1 though no promise was made: days travelled count as promised.
  expect(await status()).toMatchObject({ say_days: 1, did_days: 1 })
  const after = await coins()
  // The amount is 3 plus a remainder of the post's itemid, so from 3 to 8; only the growth is
  // certain.
  expect(after).toBeGreaterThan(before)
  // A second post on the same day adds neither a day nor coins, as rewarded already holds that
  // day.
  await post()
  minutes = 5
  expect(await status()).toMatchObject({ did_days: 1 })
  expect(await coins()).toBe(after)
})

test('the coins for travelling green are in the balance too when the app has started anew', async () => {
  const file = join(mkdtempSync(join(tmpdir(), 'pets-')), 'data.json')
  // Each start opens another service on the same file, so what it knows comes from the saved data.
  const start = () => openService(() => morning + minutes * 60_000, { DATA_FILE: file })
  service = start()
  const before = await coins()
  service = start()
  minutes = 1
  await ask('club/add', { gid: 958, content: '今天坐地铁上班' })
  minutes = 3
  const { data: got } = await ask('user/creditrecord', { year: 2026, month: 12, type: 1 })
  // Times are written year first, so comparing them as text compares them as times; this leaves
  // out the samples from before the start.
  const fresh = got.filter((one: { addtime: string }) => one.addtime > '2026-12-24 08:00')
  expect(fresh).toContainEqual(expect.objectContaining({ reason: '低碳出行打卡' }))
  service = start()
  const sum = fresh.reduce((all: number, one: { amount: number }) => all + one.amount, 0)
  // The balance after the restart must equal the old one plus every new entry in the records, not
  // just the travel coins.
  expect(await coins()).toBe(before + sum)
})

test('a reminder comes at its hour, once a day', async () => {
  const unread = async () => (await ask('internalmessage/news')).data.news_count[2]
  const before = await unread()
  const { memberid: user_id } = (await ask('member/login', { password: 'luniao123' })).data
  const order = { user_id, templateId: 'qln_self_adopt_template', type: 'adopt' }
  expect((await ask('templatemsg/publicsubscribe', order)).isSucess).toBe(true)
  // Eleven o'clock; the reminder for pets is set for twelve.
  minutes = 60 * 3
  expect(await unread()).toBe(before)
  minutes = 60 * 5
  // Asked once more at 13:00, so that a reminder sent on each request would show up as a second
  // message.
  await unread()
  expect(await unread()).toBe(before + 1)
  // 14:00 on the next day, which brings one more.
  minutes = 60 * 30
  expect(await unread()).toBe(before + 2)
})

test('a reminder knows its user by the Alipay account that the app was told of', async () => {
  await ask('aliapp/bind', { authcode: 'forest', bind_energy: 1 })
  // Read after binding, and then sent as user_id: needNamed accepts it beside the member id and
  // the wxopenid.
  const { alipayid: user_id } = (await ask('user/userinfo')).data
  const order = { user_id, templateId: 'qln_self_adopt_template', type: 'adopt' }
  expect((await ask('templatemsg/publicsubscribe', order)).isSucess).toBe(true)
})
