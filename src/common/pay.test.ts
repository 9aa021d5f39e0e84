import { beforeEach, expect, test, vi } from 'vitest'
import { listen } from '@/platform/events'
import { payWithAlipay } from '@/platform/payment'
import { pay } from './pay'

/** What happened, in order: calls of the service, events and dialogs. */
const happened = vi.hoisted<string[]>(() => [])

vi.mock('@/platform/payment', () => ({ paidCode: 9000, payWithAlipay: vi.fn() }))
vi.mock('@/platform/dialogs', async (original) => {
  const say = async (text: string) => void happened.push(`"${text}"`)
  return { ...(await original<object>()), ask: say, tell: say }
})
const events = ['mallorder', 'ispay', 'homeService', 'ptover', 'ptlist', 'ktlist'] as const
for (const name of events) {
  listen(name, (payload) => happened.push('id' in payload ? `${name} ${payload.id}` : name))
}
beforeEach(() => void happened.splice(0))

const order = { idd: '77', title: '帆布袋', rmb: '12.50', username: 'luniao' }
const typed = { ...order, paytype: 2 }
const free = { ...typed, rmb: '0.00', order_type: 2 }
const home = { ...typed, order_type: 2, ispay: true }

const cancelled = undefined
const paid = { code: 9000 }
const paidInData = { data: { code: 9000 } }
const unsure = {}

type Answers = Record<string, object | undefined>
const silent = undefined
const trade = (trade_status: string) => ({ tradequery: { isSucess: true, data: { trade_status } } })
const refuse = (action: string, message: string) => ({ [action]: { isSucess: false, message } })
const over = refuse('get_sign', '抱歉，该拼团已结束。')
const notUpdated = '"订单状态更新失败，请联系客服!"'

test.each([
  [free, cancelled, {}, 'pay, mallorder 77', 'paid'],
  [order, paid, {}, 'get_sign, pay, mallorder 77', 'paid'],
  [typed, paidInData, {}, 'get_sign, pay, mallorder 77', 'paid'],
  [typed, paid, trade('TRADE_FINISHED'), 'get_sign, tradequery, pay, mallorder 77', 'paid'],
  [order, unsure, trade('WAIT'), 'get_sign, tradequery, sendordermessage, "支付失败!"', 'unpaid'],
  [order, unsure, { tradequery: silent }, `get_sign, tradequery, ${notUpdated}`, 'unclear'],
  [home, paid, {}, 'get_sign, homeService, ispay', 'paid'],
  [home, cancelled, {}, 'get_sign, "支付失败！", ispay', 'unpaid'],
  [order, paid, { get_sign: silent }, 'get_sign', 'refused'],
  [order, paid, { pay: silent }, `get_sign, pay, ${notUpdated}`, 'unclear'],
  [order, paid, refuse('pay', '不行'), `get_sign, pay, ${notUpdated}`, 'unclear'],
  [
    { ...order, jilu: true, cid: '5' },
    paid,
    over,
    'get_sign, "抱歉，该拼团已结束。", ptover',
    'refused',
  ],
  [{ ...order, cid: '' }, paid, over, 'get_sign, "抱歉，该拼团已结束。", ktlist', 'refused'],
  [order, paid, over, 'get_sign, "抱歉，该拼团已结束。", ptlist', 'refused'],
  [order, paid, refuse('get_sign', '库存不足'), 'get_sign, "库存不足"', 'refused'],
])(
  'order %j, Alipay says %j, the service %j',
  async (sold, result, answers: Answers, expected, end) => {
    vi.mocked(payWithAlipay).mockImplementation(async () => result ?? Promise.reject(new Error()))
    vi.stubGlobal('fetch', async (url: string) => {
      const action = new URL(url, 'http://localhost').searchParams.get('action')!
      happened.push(action)
      const usual = { isSucess: true, data: { sign: 'the order' } }
      const answer = { [action]: usual, ...answers }[action]
      return answer ? new Response(JSON.stringify(answer)) : Promise.reject(new TypeError())
    })
    expect(await pay(sold)).toBe(end)
    expect(happened.join(', ')).toBe(expected)
  },
)
