import type { Call } from '../core/endpoint'
import { weighed } from '../ledger/earnings'
import type { Order } from '../ledger/orders'
import type { User } from '../ledger/users'
import { tellOfOrder } from './messages'

const names = { clothes: '旧衣回收', book: '书籍回收', appliances: '家电回收' }

/** A pickup has been weighed and paid out: what it weighed, and what it has brought its user. */
export function tellPayout(order: Order, { username }: User, call: Call): void {
  const { id, type, earned } = order
  const { coins = 0, yuan = 0, hearts = 0 } = earned ?? {}
  const brought = [
    coins && `${coins}鹭鸟币`,
    yuan && `${yuan.toFixed(2)}元`,
    hearts && `${hearts}颗爱心`,
  ].filter(Boolean)
  const weight = type === 'appliances' ? '已完成' : `已称重，共 <b>${weighed(order)}公斤</b>`
  const thanks = brought.length
    ? `${brought.join('、')}已到账，感谢您为环保出力！`
    : '感谢您为环保出力！'
  tellOfOrder(call, username, `您的${names[type]}订单${id}${weight}，${thanks}`)
}
