import { askList } from '../askService'
import { user } from '../user'
import type { OrderLine } from './orderLine'

/** What the user has ordered last, top-ups too. */
export function askPlacedLines(): Promise<OrderLine[] | undefined> {
  const { username: buyer = '', token = '' } = user.value ?? {}
  const values = { buyer, token, mid: 16, merchant_id: 1, status: '' }
  return askList('mall/orderlist', values, { loading: '加载中' })
}
