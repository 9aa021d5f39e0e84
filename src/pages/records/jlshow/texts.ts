import type { Code } from '@rules/codes'
import { cashPrice, type OrderDetail } from '@rules/orderRecord'

const explanations: Record<string, string> = {
  0: '快递员会在约定的时间上门，请提前准备好物品',
  101: '快递公司已经接单，上门当天会有短信通知',
  102: '快递员正在赶来，请保持电话畅通',
  1021: '快递员已取走包裹，很快就会出发',
  103: '包裹正在送往分拣中心，奖励会陆续发放',
  104: '包裹已到达分拣中心，感谢您为环保出力',
  110: '这次回收已经取消，随时欢迎再次预约',
  200: '这笔订单已经删除',
}

/** What the state of an order means for its user. */
export function getStatusText(status: Code = ''): string {
  return Object.hasOwn(explanations, status) ? explanations[status] : ''
}

/** The yuan that a cash order may bring, such as "3.75-7.50". */
export function getPriceText(order: OrderDetail): string {
  const weight = String(order.weight ?? '')
  const price = cashPrice(order)
  const [low = 0, high] = weight.split('-').map(Number.parseFloat)
  if (!price || !low) return '0'
  return weight.includes('以上') || high === undefined
    ? yuan(price * low)
    : `${yuan(price * low)}-${yuan(price * high)}`
}

/** Whole yuan stand without the cents. */
function yuan(amount: number): string {
  return amount.toFixed(2).replace('.00', '')
}
