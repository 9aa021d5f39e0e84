/*
 * Checks the rules for paying out coins: what the button says and does, which amount is chosen
 * first, and when an entered number or an open code field must go. The first two are plain
 * functions tested by tables that vary one base record. The others open the page, and the last one
 * moves a faked clock past the end of an offer.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { answerWith, sent } from '@/testing/calls'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { buttonOf, type CoinCash, firstAmount, useLnbWithdrawal } from './lnbWithdrawal'

/**
 * At 100 coins a yuan, 500 are exactly enough for 5 yuan, so 499 falls short by 1.
 */
const coins: CoinCash = {
  credit: '500',
  credit_to_cash: '100',
  is_first_record: 1,
  has_record_in_review: '0',
  is_ban_member: 0,
  has_brandorder: true,
  expire_time: '',
}

afterEach(() => void vi.useRealTimers())

// The order of the checks shows where two apply: a ban goes before a review, and a review before
// missing coins. A missing brand order blocks only those whose first record is behind them.
test.each([
  [{}, 'qln', '立即提现至支付宝', 'withdraw'],
  [{}, 'wx', '立即提现至微信', 'withdraw'],
  [{}, undefined, '立即提现至支付宝', 'bind'],
  [{ credit: 499 }, 'qln', '还差1个鹭鸟币', undefined],
  [{ has_brandorder: false, is_first_record: '0' }, 'qln', '未达到提现要求', undefined],
  [{ has_brandorder: false }, 'qln', '立即提现至支付宝', 'withdraw'],
  [{ has_record_in_review: '1', credit: 0 }, 'qln', '提现申请等待审核中...', undefined],
  [{ is_ban_member: 1, has_record_in_review: 1 }, 'qln', '账户已被拉黑，请联系客服处理', undefined],
] as const)('for 5 yuan with %j to %s the button says "%s"', (more, channel, text, tap) => {
  expect(buttonOf({ ...coins, ...more }, 5, channel)).toEqual({ text, ...(tap && { tap }) })
})

// With a first record, the smallest amount with a count above zero is chosen; an amount without an
// entry is passed over, as 5 and 10 are in the third case. Where none is left it is 50.
test.each([
  [0, {}, 0.5],
  [1, { 3: '0', 5: '0', 10: '2', 20: '0' }, 10],
  [1, { 3: '0', 20: 1 }, 20],
  [1, { 3: '0', 5: '0', 10: '0', 20: '0' }, 50],
  [1, undefined, 50],
])('with the first record %j and the counts %j it begins with %j yuan', (first, counts, yuan) => {
  const data = { ...coins, is_first_record: first, cash_counts: counts as CoinCash['cash_counts'] }
  expect(firstAmount(data)).toBe(yuan)
})

test('the number that a code is sent to goes with its user', async () => {
  await logIn()
  const { codeflag, sms } = openPage(useLnbWithdrawal).logic
  codeflag.value = true
  sms.mobile.value = '13800000001'
  await logInByWeixin('somebody else')
  expect([codeflag.value, sms.mobile.value]).toEqual([false, ''])
})

test('after a birthday the usual rate is there, and the code can no longer pay out at the other one', async () => {
  await logIn()
  // Date and timeouts are faked together, so that moving the clock also fires the timer for the
  // offer's end. Month 11 is December.
  vi.useFakeTimers({
    toFake: ['Date', 'setTimeout', 'clearTimeout'],
    now: new Date(2026, 11, 24, 23, 59, 58),
  })
  answerWith('credit/exchangeindex', () => {
    const isBirthday = new Date().getDate() === 24
    const offer = { credit_to_cash: 80, expire_time: '2026-12-24 23:59:59' }
    return Response.json({ isSucess: true, data: { ...coins, ...(isBirthday && offer) } })
  })
  const { exchangeData, codeflag } = openPage(useLnbWithdrawal).logic
  const rate = () => exchangeData.value?.credit_to_cash
  await vi.waitFor(() => expect(rate()).toBe(80))
  codeflag.value = true
  // About half a second before the end the offer still holds; the two seconds after that lead past
  // midnight.
  await vi.advanceTimersByTimeAsync(1500)
  expect([rate(), codeflag.value]).toEqual([80, true])
  await vi.advanceTimersByTimeAsync(2000)
  await vi.waitFor(() => expect([rate(), codeflag.value]).toEqual(['100', false]))
  await vi.advanceTimersByTimeAsync(10_000)
  // One request on opening and one at the end of the offer: the usual rate has no expiry, so
  // nothing more is asked.
  expect(sent('credit/exchangeindex')).toHaveLength(2)
})
