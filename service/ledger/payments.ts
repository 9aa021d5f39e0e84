import type { Payments } from '../area'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { content, type Store } from '../core/store'
import { needUser } from './users'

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

/** The area that an order belongs to, with what it still costs. */
function findDue(call: Call, id: string): { payments: Payments; due: number } {
  for (const { payments } of call.areas) {
    const due = payments?.due(call, id)
    if (due !== undefined) return { payments: payments!, due }
  }
  throw new Refusal('订单不存在')
}

/** The number of an order that belongs to whoever asks. */
function needOwnOrder(call: Call, field: string): string {
  const id = call.need(field)
  const { username } = needUser(call)
  const isOwn = call.areas.some(({ payments: area }) => area?.buyer(call, id) === username)
  if (!isOwn) throw new Refusal('订单不存在')
  return id
}

export const payments: Endpoints = {
  /** The order string, by which the app hands an order to Alipay. */
  'alisign/get_sign'(call) {
    const { need, store } = call
    const id = needOwnOrder(call, 'out_trade_no')
    const known = findTrade(store, id)
    if (known?.isPaid) throw new Refusal('这笔订单已经付过款了')
    const { due } = findDue(call, id)
    const amount = Number(need('total_amount'))
    if (!(amount >= 0.01) || amount.toFixed(2) !== due.toFixed(2)) {
      throw new Refusal('支付金额有误，请重新下单')
    }

    const signed = { amount: amount.toFixed(2), sign: store.chance.hex(16) }
    if (known) Object.assign(known, signed)
    else trades(store).push({ id, ...signed, isPaid: false })
    const order = { out_trade_no: id, subject: need('subject'), total_amount: signed.amount }
    return { data: { sign: String(new URLSearchParams({ ...order, sign: signed.sign })) } }
  },

  'alisign/tradequery'(call) {
    const trade = findTrade(call.store, needOwnOrder(call, 'out_trade_no'))
    if (!trade) throw new Refusal('没有这笔交易')
    return { data: { trade_status: trade.isPaid ? 'TRADE_SUCCESS' : 'WAIT_BUYER_PAY' } }
  },

  /** What Alipay was paid for is marked already; the rest costs no money. */
  'mall/pay'(call) {
    const id = needOwnOrder(call, 'id')
    if (!findTrade(call.store, id)?.isPaid) {
      const { payments: area, due } = findDue(call, id)
      if (due > 0) throw new Refusal('还没有收到这笔订单的付款')
      area.paid(call, id)
      // the request may come again since its answer got lost
      trades(call.store).push({
        id,
        amount: '0.00',
        sign: call.store.chance.hex(16),
        isPaid: true,
      })
    }
    return { message: '支付成功' }
  },

  'mall/sendordermessage': () => ({}),
}

/**
 * Plays Alipay, which takes the money for an order string that the service wrote. The order is paid
 * from then on, also when the app never comes to say so.
 */
export function payTrade(call: Call, orderInfo: string): object {
  const order = new URLSearchParams(orderInfo)
  const trade = findTrade(call.store, order.get('out_trade_no') ?? '')
  const isGenuine = trade?.sign === order.get('sign') && trade?.amount === order.get('total_amount')
  if (!trade || !isGenuine) throw new Refusal('the order string is not the newest of its order')
  if (trade.isPaid) return {}
  const { payments: area, due } = findDue(call, trade.id)
  if (Number(trade.amount) < due) throw new Refusal('the price has changed')
  area.paid(call, trade.id)
  trade.isPaid = true
  return {}
}
