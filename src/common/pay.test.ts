/*
 * Runs `payOrder` against a scripted service and a scripted Alipay, and compares both its result
 * and the order of what happened. Service calls, events and dialogs all add to the one list
 * `happened`, which is emptied before each test. `play` sets up the answers of a case and must run
 * before `payOrder`. The first table covers answers that arrive, the second those that get lost on
 * the way.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ask } from '@/platform/dialogs'
import { listen } from '@/platform/events'
import { type PaymentResult, payWithAlipay } from '@/platform/payment'
import { type PayableOrder, payOrder } from './pay'

/** What happened, in order: calls of the service, events and dialogs. */
const happened = vi.hoisted<string[]>(() => [])

// Mock factories run before the rest of the module, so the list they write to has to come from
// `vi.hoisted`.
vi.mock('@/platform/payment', () => ({ paidCode: 9000, payWithAlipay: vi.fn() }))
vi.mock('@/platform/dialogs', async (original) => {
  const say = async (text: string) => void happened.push(`"${text}"`)
  return { ...(await original<object>()), ask: vi.fn(), tell: say }
})
const events = ['mallorder', 'ispay', 'homeService', 'ptover', 'ptlist', 'ktlist'] as const
// The listeners are added once and stay for all tests. Only `mallorder` carries an `id`, which is
// noted with it.
for (const name of events) {
  listen(name, (payload) => happened.push('id' in payload ? `${name} ${payload.id}` : name))
}
// Emptied in place, since the listeners and mocks hold on to this same array.
beforeEach(() => void happened.splice(0))

const order = { idd: '77', title: '帆布袋', rmb: '12.50', username: 'luniao' }
const typed = { ...order, paytype: 2 }
/**
 * Although `order_type` 2 makes it a home-service order, a price of zero sends it straight to
 * `mall/pay`, so it ends with `mallorder` and not `homeService`.
 */
const free = { ...typed, rmb: '0.00', order_type: 2 }
const home = { ...typed, order_type: 2, ispay: true }

/**
 * Makes `play` reject the payment, which `payOrder` takes as not paid, without a query.
 */
const cancelled = undefined
const paid = { code: 9000 }
/**
 * With `paytype` 2 the code is read from `data`, otherwise from the top level.
 */
const paidInData = { data: { code: 9000 } }
const unsure = {}

/** What the service says to each action, in turn; the last answer stays. */
type Answers = Record<string, (object | undefined)[]>
/**
 * Stands for a request that fails, not for an empty answer.
 */
const lost = undefined
const done = { isSucess: true, data: { sign: 'the order' } }
const trade = (trade_status: string) => ({ isSucess: true, data: { trade_status } })
const no = (message: string) => ({ isSucess: false, message })
/**
 * Has to equal `groupIsOver` word for word; another text would be shown as an ordinary refusal.
 */
const over = [no('抱歉，该拼团已结束。')]
const notUpdated = '"订单状态更新失败，请联系客服!"'
const again = '"没有收到付款结果，请再查一次"'

// A refused mark ends differently by price: a free order stays `unpaid`, as nothing was taken,
// while a charged one is `unclear`. When the group is over, `jilu` decides before `cid`: the case
// with both ends in `ptover`. An empty `cid` gives `ktlist`, a missing one `ptlist`.
test.each<[PayableOrder, PaymentResult | undefined, Answers, string, string]>([
  [free, cancelled, {}, 'pay, mallorder 77', 'paid'],
  [free, cancelled, { pay: [no('余额不足')] }, 'pay, "余额不足"', 'unpaid'],
  [free, cancelled, { pay: [no('')] }, `pay, ${notUpdated}`, 'unpaid'],
  [order, paid, {}, 'get_sign, pay, mallorder 77', 'paid'],
  [typed, paidInData, {}, 'get_sign, pay, mallorder 77', 'paid'],
  [order, cancelled, {}, 'get_sign, "支付失败！"', 'unpaid'],
  [home, paidInData, {}, 'get_sign, homeService, ispay', 'paid'],
  [home, cancelled, {}, 'get_sign, "支付失败！", ispay', 'unpaid'],
  [order, paid, { pay: [no('不行')] }, `get_sign, pay, ${notUpdated}`, 'unclear'],

  // the order can't be paid
  [{ ...order, jilu: true, cid: '5' }, paid, { get_sign: over }, 'ptover', 'unpaid'],
  [{ ...order, cid: '' }, paid, { get_sign: over }, 'ktlist', 'unpaid'],
  [order, paid, { get_sign: over }, 'ptlist', 'unpaid'],
  [order, paid, { get_sign: [no('库存不足')] }, '"库存不足"', 'unpaid'],
])('order %j, Alipay says %j, the service %j: %s', async (sold, result, answers, expected, end) => {
  // By default Alipay knows of no trade, so a refused order isn't taken for one that was paid
  // earlier.
  play(result, { tradequery: [no('没有这笔交易')], ...answers })
  expect(await payOrder(sold)).toBe(end)
  // Only the end has to match, so a case needn't name the query and dialog that come before, say,
  // `ptlist`.
  expect(happened.join(', ')).toMatch(new RegExp(`(^|, )${expected}$`))
})

// For the home service `ispay` comes before `homeService`: `payOrder` emits it without waiting for
// the query. With a known code, as in the first table, it is the other way round.
test.each<[string, PayableOrder, PaymentResult, Answers, string, string]>([
  ['of the order string', order, paid, { get_sign: [lost] }, 'get_sign', 'unpaid'],
  [
    'of Alipay, which has the money',
    typed,
    unsure,
    { tradequery: [trade('TRADE_FINISHED')] },
    'get_sign, tradequery, pay, mallorder 77',
    'paid',
  ],
  [
    'of Alipay, which has no money',
    order,
    unsure,
    { tradequery: [trade('WAIT')] },
    'get_sign, tradequery, sendordermessage, "支付失败!"',
    'unpaid',
  ],
  [
    'of Alipay about a home service',
    home,
    unsure,
    { tradequery: [trade('TRADE_SUCCESS')] },
    'get_sign, tradequery, ispay, homeService',
    'paid',
  ],
  [
    'of the query too',
    order,
    unsure,
    { tradequery: [lost] },
    `get_sign, tradequery, ${again}`,
    'unclear',
  ],
  [
    'of the query, but not of the next',
    order,
    unsure,
    { tradequery: [lost, trade('TRADE_SUCCESS')] },
    `get_sign, tradequery, ${again}, tradequery, pay, mallorder 77`,
    'paid',
  ],
  [
    'of the mark, twice',
    order,
    paid,
    { pay: [lost, lost, done] },
    `get_sign, pay, ${again}, pay, ${again}, pay, mallorder 77`,
    'paid',
  ],
  ['of every mark', order, paid, { pay: [lost] }, `get_sign, pay, ${again}`, 'unclear'],
  [
    'of an earlier try that was paid',
    order,
    unsure,
    { get_sign: [no('已付款')], tradequery: [trade('TRADE_SUCCESS')] },
    'get_sign, tradequery, pay, mallorder 77',
    'paid',
  ],
])('a lost answer %s', async (_, sold, result, answers, expected, end) => {
  play(result, answers)
  expect(await payOrder(sold)).toBe(end)
  // Here the whole sequence has to match, so a repeated or additional request fails the test.
  expect(happened.join(', ')).toBe(expected)
})

/** The user asks again as long as there is more to hear. */
function play(result: PaymentResult | undefined, answers: Answers): void {
  let isMore = false
  vi.mocked(payWithAlipay).mockImplementation(async () => result ?? Promise.reject(new Error()))
  // Says yes only while the last request has further answers in store; otherwise the loop that
  // asks again would never end.
  vi.mocked(ask).mockImplementation(async (text) => {
    happened.push(`"${text}"`)
    return isMore
  })
  vi.stubGlobal('fetch', async (url: string) => {
    const action = new URL(url, 'http://localhost').searchParams.get('action')!
    happened.push(action)
    // With `[lost, lost, done]` the first two calls fail and leave `[lost, done]`, then `[done]`;
    // the third succeeds and stays. An action without a script gets `done`.
    const [answer, ...later] = answers[action] ?? [done]
    isMore = later.length > 0
    if (isMore) answers[action] = later
    return answer ? new Response(JSON.stringify(answer)) : Promise.reject(new TypeError())
  })
}
