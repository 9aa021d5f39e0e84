/*
 * Tests the referral rules from outside, through requests to a service opened afresh for each
 * test. Time is the variable `minutes`: a test sets it forward, sends requests and compares
 * balances or lists with those it read before. The sample account `luniao`, logged in before each
 * test, plays the captain, partner and officer.
 */
import { beforeEach, expect, test } from 'vitest'
import { askService, openService, type Service, stepsTo } from '../testing'

/**
 * Without a zone this is read as local time.
 */
const start = new Date('2026-12-24T08:00').getTime()
/**
 * The service's clock reads this variable whenever it is called, so an assignment alone moves time
 * on.
 */
let minutes: number
let service: Service

/** Somebody who is logged in, as requests name them. */
interface Login {
  username: string
  auth: string
}
let luniao: Login

beforeEach(async () => {
  // Reset before the service is opened, or it would start at the time where the last test stopped.
  minutes = 0
  service = openService(() => start + minutes * 60_000)
  const { data } = await ask('member/login', { username: 'luniao', password: 'luniao123' })
  luniao = { username: 'luniao', auth: data.token }
})

/**
 * `values` is spread last, so a login's username replaces the empty one.
 */
const ask = (endpoint: string, values = {}) =>
  askService(service, endpoint, { username: '', ...values })

/**
 * The token is renamed to `auth`, so that a `Login` can be spread straight into later requests.
 */
async function register(code: string): Promise<Login> {
  const { username, zivud_auth: auth } = (await ask('webln/bind', { code })).data
  return { username, auth }
}

const gold = async (who: Login) =>
  (await ask('envcash/cashlist', { ...who, type: 'env' })).data.env_amount
const coins = async (who: Login) => (await ask('user/userinfo', who)).data.credit

const pickup = {
  name: '新朋友',
  mobile: '13900000001',
  province: '上海市',
  city: '上海市',
  district: '徐汇区',
  address: '漕溪北路398弄12号',
  date: '2026-12-24',
  brandtime: '10:00',
  brandendtime: '12:00',
  weight: '5-10KG',
}

test('a friend who typed the code pays captain and partner for one weighed pickup, once', async () => {
  const friend = await register('a friend')
  // The sample account has balances of its own, so only differences from these tell anything.
  const before = [await coins(luniao), await gold(luniao)]
  expect((await ask('envcash/recommend_code', { ...friend, code: '620318' })).isSucess).toBe(true)
  // The second code is refused because the first has already been accepted, whoever it belongs to.
  expect((await ask('envcash/recommend_code', { ...friend, code: '660812' })).isSucess).toBe(false)
  await ask('form/add', { ...pickup, ...friend })
  minutes = stepsTo('collecting')
  expect(await coins(luniao)).toBe(before[0])
  // The loop assigns the outer `minutes`, so each turn moves the clock before its request. The
  // last turn, well after signing, would show a second payment.
  for (minutes of [stepsTo('inTransit'), stepsTo('signed'), 60]) await coins(luniao)
  const { lists } = (await ask('envcash/communitylist', luniao)).data
  const { weight } = lists[0]
  expect(weight).toBeGreaterThanOrEqual(5)
  // Five coins a kilogram, rounded once for the whole pickup: 5.3 kg make 26.5 and so 27 coins.
  expect(await coins(luniao)).toBe(before[0] + Math.round(weight * 5))
  const [half] = (await ask('envcash/cashlist', { ...luniao, type: 'env' })).data.record
  // 0.1 for the friend, and half of 0.6 yuan a kilogram
  expect(half.amount).toBeCloseTo(weight * 0.3, 1)
  expect(await gold(luniao)).toBeCloseTo(before[1] + 0.1 + half.amount, 5)
})

test('who has had a pickup before joins the team of a captain, who has not brought them', async () => {
  const user = await register('an old user')
  await ask('form/add', { ...pickup, ...user })
  minutes = stepsTo('signed')
  const figures = async () => {
    const { count, weight } = (await ask('envcash/recommend_progress', luniao)).data
    const { counts } = (await ask('envcash/communitylist', luniao)).data
    return { count, weight, counts }
  }
  // Read once the user's own pickup is signed, so that nothing but the joining lies between the
  // two readings.
  const before = await figures()
  const { channel } = (await ask('envcash/lnz_scan_tip', { ...user, userid: '620318' })).data
  expect((await ask('envcash/bind_lnz', { ...user, channel })).data).toMatchObject({ code: 1 })
  // The same scan now answers 4, as the user has joined in the meantime.
  expect((await ask('envcash/lnz_scan_tip', { ...user, userid: '620318' })).data.code).toBe(4)
  // Joining a team this way adds neither a person nor kilograms to the captain's figures.
  expect(await figures()).toEqual(before)
})

test('what the members of a member bring pays a tenth, and only once', async () => {
  const member = await register('a member')
  await ask('envcash/recommend_code', { ...member, code: '620318' })
  const before = await gold(luniao)
  await ask('envcash/qln_partner', member)
  // a dozen friends come, and all of their pickups are weighed
  for (minutes of [5, 12, 30, 31]) await gold(member)
  const { partner_level, total_commission } = (await ask('envcash/partner_info', member)).data
  expect(partner_level).toBe(1)
  // The share rewards are taken out first, because the partner above gets no part of them.
  const shares = 12 * 0.1
  // The member gets half of a pickup's worth and the one above a tenth, hence a fifth of the
  // member's commission: 30 yuan there mean 6 here. Each payment is rounded by itself, so the
  // comparison allows a difference of just under half a yuan.
  expect(await gold(luniao)).toBeCloseTo(before + (total_commission - shares) / 5, 0)
  const { data } = await ask('envcash/partner_inviter', { ...luniao, level: 2 })
  // Five second-level members belong to the sample; the other twelve came through the new member.
  expect(data.inviter_number).toBe(5 + 12)
  // A status that is no index must give the whole list, the same as no status.
  const odd = { ...luniao, level: 2, order_status: '__proto__' }
  expect((await ask('envcash/partner_inviter', odd)).data).toEqual(data)
})

test('members, their orders and regions are for their own partner alone', async () => {
  const other = await register('another partner')
  await ask('envcash/qln_partner', other)
  const order = { username: 'dashu', level: 1 }
  const own = await ask('envcash/partner_order', {
    ...order,
    hhr_username: 'luniao',
    auth: luniao.auth,
  })
  const [{ id }] = own.data.list
  expect((await ask('envcash/get_order_address', { ...luniao, id })).data.address).toMatch(/市/)
  // In turn: a partner asking for somebody else's member, a token that does not fit the name, no
  // token, and the right partner with the wrong level.
  for (const values of [
    { ...order, hhr_username: other.username, auth: other.auth },
    { ...order, hhr_username: 'luniao', auth: other.auth },
    { ...order, hhr_username: 'luniao' },
    { ...order, level: 2, hhr_username: 'luniao', auth: luniao.auth },
  ]) {
    expect((await ask('envcash/partner_order', values)).isSucess).toBe(false)
  }
  // The id is a real one, taken from the list above, so the refusal comes from who asks.
  expect((await ask('envcash/get_order_address', { ...other, id })).isSucess).toBe(false)
})

test('environmental gold becomes coins once, by the sums of the service', async () => {
  const before = await coins(luniao)
  const income = async () => (await ask('envcash/lnz_income', luniao)).data.total_income
  const earned = await income()
  const exchange = (exchangecash: number, exchangecredit: number) =>
    ask('envcash/exchange', { ...luniao, exchangecash, exchangecredit })
  // A hundred coins make a yuan, so 9.6 must give 960. The first try has the wrong rate; the
  // second has the right rate but leaves 0.6 of the balance behind.
  expect((await exchange(9.6, 96_000)).isSucess).toBe(false)
  expect((await exchange(9, 900)).isSucess).toBe(false)
  expect((await exchange(9.6, 960)).isSucess).toBe(true)
  // The same request again finds the gold already spent.
  expect((await exchange(9.6, 960)).isSucess).toBe(false)
  expect([await gold(luniao), await coins(luniao)]).toEqual([0, before + 960])
  expect(await income()).toBe(earned + 960)
})

test('an officer gets one red packet: the highest one reached, to an own account', async () => {
  const claim = (money: number) => ask('envcash/recommend_cash', { ...luniao, app: 'qln', money })
  // 20 is the right packet here, so what refuses it is the missing account alone.
  expect((await claim(20)).message).toMatch(/授权/)
  await ask('aliapp/bind', { ...luniao, authcode: 'mine' })
  // 5 has been passed by a higher tier, 50 is not reached, and 500 is no tier.
  for (const money of [5, 50, 500]) expect((await claim(money)).isSucess).toBe(false)
  expect((await claim(20)).isSucess).toBe(true)
  // Naming the other app does not open a second claim.
  expect((await ask('envcash/recommend_cash', { ...luniao, app: 'wx', money: 20 })).isSucess).toBe(
    false,
  )
  const { amount, redpacket_status } = (await ask('envcash/recommend_progress', luniao)).data
  // The claimed tier shows 4, the lower one 2 and the higher one 1.
  expect([amount, redpacket_status]).toEqual([20, [2, 4, 1]])
})

test('two people do not invite each other', async () => {
  const first = await register('first')
  const second = await register('second')
  await ask('envcash/qln_partner', first)
  await ask('envcash/qln_partner', second)
  const codeOf = async (who: Login) => (await ask('user/userinfo', who)).data.muserid
  const enter = async (who: Login, whose: Login) =>
    (await ask('envcash/recommend_code', { ...who, code: await codeOf(whose) })).isSucess
  // Nobody can enter their own code. The refusal leaves no trace, so the next line still succeeds.
  expect(await enter(first, first)).toBe(false)
  expect(await enter(first, second)).toBe(true)
  // `first` already comes from `second`, so this would close a circle.
  expect(await enter(second, first)).toBe(false)
})
