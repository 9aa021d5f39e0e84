/*
 * Drives payouts through the endpoints, from binding a channel to the money being paid or coming
 * back. Each test gets a service of its own, signed in afresh, and moves its clock through
 * minutes. The checks mostly compare the balance before and after, so they don't depend on what
 * the sample account starts with.
 */
import { beforeEach, expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { smsCodeProof } from '../../rules/signature'
import { askService, openService, type Service } from '../testing'

const start = new Date('2026-12-24T08:00').getTime()
let minutes: number
let service: Service
let auth: string

beforeEach(async () => {
  minutes = 0
  // The login itself goes through ask, which would otherwise send the token of the previous test's
  // service.
  auth = ''
  service = openService(() => start + minutes * 60_000)
  auth = (await ask('member/login', { password: 'luniao123' })).data.token
})

/**
 * The values come last, so a test can pass an empty or different auth to act as somebody else.
 */
const ask = (endpoint: string, values = {}) => askService(service, endpoint, { auth, ...values })

const balance = async () => (await ask('envcash/cashlist', { type: 'fufei' })).data.fufei_amount
const payOut = (app: string, amount: number) =>
  ask('envcash/add', { type: 'fufei', app, amount, at: minutes })

test('an Alipay payout waits for its review, takes its amount once, and is paid', async () => {
  // Nothing is bound yet, so payOut refuses before it takes anything.
  expect(await payOut('qln', 20)).toMatchObject({ isSucess: false, message: /绑定/ })
  await ask('aliapp/bind', { authcode: 'mine' })
  const before = await balance()
  expect((await payOut('qln', 20)).isSucess).toBe(true)
  // A payout in review blocks the next one from the same wallet, so only the 20 are gone.
  expect(await payOut('qln', 30)).toMatchObject({ isSucess: false, message: /审核中/ })
  expect(await balance()).toBe(before - 20)
  minutes = 2
  const { data, is_approving } = (await ask('envcash/reviewlist', { type: 'fufei' })).data
  expect([data[0].status, is_approving]).toEqual(['3', 0])
})

test('what the user declines in WeChat comes back, once', async () => {
  await ask('webln/bind', { code: 'mine' })
  const before = await balance()
  const { cashid } = (await payOut('wx', 50)).data
  expect(await balance()).toBe(before - 50)
  expect((await ask('envcash/cancelenv', { cashid })).isSucess).toBe(true)
  // The first call has moved the payout out of the open state, so a second can't give the 50 back
  // again.
  expect((await ask('envcash/cancelenv', { cashid })).isSucess).toBe(false)
  expect(await balance()).toBe(before)
})

const accept = (body: string) => service.request('/weixin/transfer', { method: 'POST', body })
const newest = async () =>
  (await ask('envcash/reviewlist', { type: 'fufei' })).data.data[0].statustext

/**
 * Sends and proves a code first, because a payout of coins uses up a proof of the user's number.
 */
async function payOutCoins(amount: number) {
  const [mobile, timestrap] = ['13800000001', '5']
  const sign = smsCodeProof(mobile, readSettings({}).salt, timestrap)
  await ask('brand/send_sms', { mobile, timestrap, sign })
  await ask('brand/sms_check', { mobile, mobilecode: '123456' })
  // The service works out the coins itself and refuses a different usedcredit: at the usual rate,
  // 5 yuan are 500.
  return ask('envcash/add', { type: 'credit', app: 'wx', amount, usedcredit: amount * 100 })
}

test('what nobody accepts in WeChat within a day comes back, and counts as no payout', async () => {
  await ask('webln/bind', { code: 'mine' })
  const state = async () => {
    // Despite its name, is_first_record is 1 once a payout counts, and 0 before.
    const { credit, is_first_record, cash_counts } = (await ask('credit/exchangeindex')).data
    return { credit, is_first_record, fives: cash_counts['5'] }
  }
  const before = await state()
  const { data } = await payOutCoins(5)
  // One minute short of a day the payout is still open, so it holds its 500 coins and one of the
  // two payouts of 5 yuan.
  minutes = 24 * 60 - 1
  const waiting = { credit: before.credit - 500, is_first_record: 1, fives: '1' }
  expect(await state()).toEqual(waiting)
  minutes++
  expect(await state()).toEqual(before)
  // The coins are back, so WeChat's late transfer must fail, or the user would have both.
  expect((await accept(data.package_info)).ok).toBe(false)
  const [{ status_text }] = (await ask('credit/exchangelist')).data.list
  expect([status_text, await state()]).toEqual(['未收款，已退回', before])
})

test('another payout takes the place of one that waits in WeChat; what was accepted stays', async () => {
  await ask('webln/bind', { code: 'mine' })
  const before = await balance()
  const [first, second] = [await payOut('wx', 50), await payOut('wx', 20)]
  // The second payout made the first lapse, which returned its 50.
  expect(await balance()).toBe(before - 20)
  expect((await accept(first.data.package_info)).ok).toBe(false)
  // WeChat may report a transfer twice; a payout already paid accepts it again without a change.
  for (const _ of [1, 2]) expect((await accept(second.data.package_info)).ok).toBe(true)
  // After a day only open payouts lapse, so the accepted one keeps its state.
  minutes = 24 * 60
  expect([await newest(), await balance()]).toEqual(['提现成功', before - 20])
})

// 0.05 is below the least of 0.1, 401 is just above the most for Alipay, and 3.005 has a third
// decimal.
test.each([0.05, 401, 5000, 3.005, -5])('a payout of %s yuan is refused', async (amount) => {
  await ask('aliapp/bind', { authcode: 'mine' })
  const before = await balance()
  expect((await payOut('qln', amount)).isSucess).toBe(false)
  expect(await balance()).toBe(before)
})

// These have at most two decimals but may not survive a check by multiplying: 4.35 * 100 falls
// just short of 435.
test.each([3, 4.35, 8.2, 19.99])('%s yuan are paid out', async (amount) => {
  await ask('aliapp/bind', { authcode: 'mine' })
  expect(await payOut('qln', amount)).toMatchObject({ isSucess: true })
})

test('a mobile number that belongs to somebody is proved for nobody else', async () => {
  // Empty auth and username keep the signed-in account out of this binding, so it yields another
  // account.
  const stranger = (await ask('webln/bind', { username: '', auth: '', code: 'stranger' })).data
  const prove = { username: stranger.username, auth: stranger.zivud_auth, mobilecode: '123456' }
  const answer = await ask('brand/sms_check', { ...prove, mobile: '13800000001' })
  expect(answer).toMatchObject({ isSucess: false, message: /已经绑定了账号/ })
})

test('an account that somebody else has is not bound', async () => {
  const other = (await ask('aliapp/bind', { authcode: 'theirs', username: '', auth: '' })).data
  const answer = (await ask('aliapp/bind', { authcode: 'theirs' })).data
  expect(answer.username).toBe(other.username)
  // The answer names the other account, while the signed-in one still has no Alipay bound.
  expect((await ask('envcash/getapp')).data.ali).toBe(0)
})
