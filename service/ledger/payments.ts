import { randomBytes } from 'node:crypto'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { checkPayable, markPaid } from '../mall/orders'
import { content, type Store } from '../core/store'

/** An order as Alipay knows it. */
interface Trade {
  /** the order number */
  id: string
  /** in yuan, with two decimals */
  amount: string
  /** proves that the service itself wrote the order string */
  sign: string
  isPaid: boolean
}

const trades = content<Trade[]>('trades', () => [])

function findTrade(store: Store, id: string): Trade | undefined {
  return trades(store).find((trade) => trade.id === id)
}

export const payments: Endpoints = {
  /** The order string, by which the app hands an order to Alipay. */
  'alisign/get_sign'(call) {
    const { need, store } = call
    const id = need('out_trade_no')
    checkPayable(call, id)
    const amount = Number(need('total_amount'))
    if (!(amount >= 0.01 && amount < 1e6)) throw new Refusal('支付金额有误，请重新下单')
    const known = findTrade(store, id)
    if (known?.isPaid) throw new Refusal('这笔订单已经付过款了')

    const signed = { amount: amount.toFixed(2), sign: randomBytes(16).toString('hex') }
    if (known) Object.assign(known, signed)
    else trades(store).push({ id, ...signed, isPaid: false })
    const order = { out_trade_no: id, subject: need('subject'), total_amount: signed.amount }
    return { data: { sign: String(new URLSearchParams({ ...order, sign: signed.sign })) } }
  },

  'alisign/tradequery'({ need, store }) {
    const trade = findTrade(store, need('out_trade_no'))
    if (!trade) throw new Refusal('没有这笔交易')
    return { data: { trade_status: trade.isPaid ? 'TRADE_SUCCESS' : 'WAIT_BUYER_PAY' } }
  },

  /** What Alipay was paid for is marked already; the rest costs no money. */
  'mall/pay'(call) {
    const id = call.need('id')
    const trade = findTrade(call.store, id)
    if (!trade) markPaid(call, id, 0)
    else if (!trade.isPaid) throw new Refusal('还没有收到这笔订单的付款')
    return { message: '支付成功' }
  },

  'mall/sendordermessage': () => ({}),
}

/**
 * Plays Alipay, which takes the money for an order string that the service wrote. The order is paid
 * from then on, also when the app never comes to say so.
 */
export function payTrade(call: Pick<Call, 'store' | 'now'>, orderInfo: string): object {
  const { store } = call
  const order = new URLSearchParams(orderInfo)
  const trade = findTrade(store, order.get('out_trade_no') ?? '')
  const isGenuine = trade?.sign === order.get('sign') && trade?.amount === order.get('total_amount')
  if (!trade || !isGenuine) throw new Refusal('the order string is not the newest of its order')
  markPaid(call, trade.id, Number(trade.amount))
  trade.isPaid = true
  return {}
}
