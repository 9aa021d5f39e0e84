/*
 * Runs the charity endpoints against a whole service whose clock the tests move by hand. Before
 * each test a new service is opened and the sample account logs in, so gifts and balances do not
 * carry over from one test to the next. Most tests act through one endpoint and check the outcome
 * through others.
 */
import { beforeEach, expect, test } from 'vitest'
import { loginExpired } from '../../rules/answers'
import { askService, openService, samplePickup, type Service } from '../testing'

/**
 * Eight in the morning, so the next day begins 16 hours later.
 */
const start = new Date('2026-12-24T08:00').getTime()
let hours: number
let service: Service
let auth: string

beforeEach(async () => {
  hours = 0
  // The service reads the hours at each call, so setting them later moves its time without
  // waiting.
  service = openService(() => start + hours * 3_600_000)
  auth = (await ask('member/login', { password: 'luniao123' })).data.token
})

const ask = (endpoint: string, values = {}) => askService(service, endpoint, values)

const plan = async () => (await ask('promotionzhenzhu/zzshow')).data
const give = (heart: unknown, type = 1) => ask('promotionzhenzhu/zzhelp', { auth, heart, type })

test('a gift leaves the balance, and shows with the cause, the user and the certificates', async () => {
  const before = await plan()
  const { data } = await give(3)
  expect(await plan()).toMatchObject({
    user_heart: before.user_heart - 3,
    user_zz_heart: before.user_zz_heart + 3,
    zz_people: before.zz_people + 1,
  })
  // The list is sorted by time, and the day's played gifts lie between midnight and now, so this
  // gift comes first.
  const [newest] = (await ask('promotionzhenzhu/zzuserlist')).data
  expect(newest).toMatchObject({ passport: '小鹭', heart: 3, type: 1 })
  const today = { year: 2026, month: 12, type: 2, page: 1 }
  const { heartdata, userheart } = (await ask('heart/record', today)).data
  expect([heartdata[0].amount, userheart]).toEqual([-3, before.user_heart - 3])
  const certificate = `/api/app/promotionzhenzhu.php?action=zzzhengshu&id=${data.id}`
  expect(await (await service.request(certificate)).text()).toContain('3颗爱心')
})

// The first three fail the check for whole numbers and the least amount; 5000 passes it and fails
// on the balance.
test.each([
  ['parts of a heart', { heart: 1.5 }, /至少/],
  ['nothing', { heart: 0 }, /至少/],
  ['less than nothing', { heart: -5 }, /至少/],
  ['more than there is', { heart: 5000 }, /不足/],
])('refused is %s', async (_name, values, message) => {
  const before = await plan()
  const answer = await ask('promotionzhenzhu/zzhelp', { auth, type: 1, ...values })
  expect(answer).toMatchObject({ isSucess: false, message: expect.stringMatching(message) })
  expect(await plan()).toEqual(before)
})

test('a project takes gifts from the owner of the account alone, and none once it is over', async () => {
  const gift = { buyer: 'luniao', itemid: 8, amount: 1, type: 1 }
  // Project 8 is over, yet the answer is about the login: that is checked before the project.
  expect(await ask('sell/order', { ...gift, token: '' })).toMatchObject({
    isSucess: false,
    message: loginExpired,
  })
  const { token } = (await ask('member/login', { password: 'luniao123' })).data
  const answer = await ask('sell/order', { ...gift, token })
  expect(answer).toMatchObject({ isSucess: false, message: '项目结束啦，看看其他项目吧' })
})

test.each([
  ['the next day', [10, 17, 18, 41]],
  ['after days without a visit', [60, 61, 90]],
])('the first three of a day get their coins once, %s', async (_name, visits) => {
  // No single played gift of the day is above 10, the least for pearl-21, so 15 leads and earns
  // the first prize of 50.
  await give(15)
  const { credit } = (await ask('heart/heartlist')).data
  for (const later of visits) {
    hours = later
    // 10 hours on is 18:00 of the same day, 17 is 01:00 of the next. The later visits show that
    // the prize is not paid twice.
    const isOver = later >= 16
    expect((await ask('heart/heartlist')).data.credit).toBe(credit + (isOver ? 50 : 0))
  }
})

test('a project that is over keeps the day of its end', async () => {
  const ends = async () => {
    const read = async (itemid: number) => (await ask('crowd/show', { itemid })).data.totime
    return [await read(36), await read(41)]
  }
  expect(await ends()).toEqual(['2026-10-27', '2027-02-02'])
  hours = 72
  // Three days on, the running project's end has moved by three days, while that of the finished
  // one stays.
  expect(await ends()).toEqual(['2026-10-27', '2027-02-05'])
})

test('a team shows a help under the day on which it was collected', async () => {
  const channel = 'star_qinghe'
  await ask('form/add', { ...samplePickup, date: '2026-12-30', weight: '10-20KG', channel })
  hours = 1
  const { data } = (await ask('promotionstar/star_user_list', { channel })).data
  // The form asks for 30 December, but the clock still stands at 24 December, and that is the day
  // expected here.
  expect(data[0]).toMatchObject({ username: 'luniao', created: '2026-12-24' })
})
