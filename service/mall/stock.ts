import { type Call, Refusal } from '../core/endpoint'
import { type Goods, goods } from './goods'
import { checkGift } from './gifts'
import { countSold, type MallOrder, topUps } from './orders'
import { combinationsOf, skuidOf } from './variants'

/** How many pieces there are left, of one combination or of all. */
export function stockOf(call: Pick<Call, 'store'>, item: Goods, key?: string): number {
  const { itemid, stock = 86, soldOut = [] } = item
  if (!item.options) return Math.max(0, stock - countSold(call.store, { itemid }))
  if (!key) return combinationsOf(item).reduce((sum, one) => sum + stockOf(call, item, one), 0)
  if (soldOut.includes(key)) return 0
  return Math.max(0, stock - countSold(call.store, { itemid, skuid: skuidOf(item, key) }))
}

/** Refuses what is sold out, and more than one person may buy. */
export function checkStock(
  call: Call,
  buyer: string,
  { item, count, key }: { item: Goods; count: number; key: string },
): void {
  if (stockOf(call, item, key) < count) throw new Refusal('这件商品已经卖完了')
  const { itemid, limit } = item
  if (limit && countSold(call.store, { itemid, buyer }) + count > limit)
    throw new Refusal('超出限购数量')
}

/** An unpaid order holds nothing back, so that others may have been quicker. */
export function checkUnpaid(call: Call, order: MallOrder[]): void {
  for (const { mallid, skuid = '', number, buyer, pickup, catid } of order) {
    const item = goods.find(({ itemid }) => itemid === mallid)
    const key = skuid.slice(mallid.length + 1)
    if (item && catid !== topUps) checkStock(call, buyer, { item, count: number, key })
    if (pickup) checkGift(call, { buyer, mallid, pickup })
  }
}
