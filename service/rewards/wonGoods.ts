import { randomInt } from 'node:crypto'
import type { Contact } from '../../rules/address'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { content, pickOne } from '../core/store'
import { needOwner, type User } from '../ledger/users'
import { findGoods, type Goods, goods } from '../mall/goods'
import { pickLines } from '../mall/orders'
import { orderPrize } from '../mall/prizes'

/** Goods that somebody has won. Once their address comes, they are a paid order of the mall. */
export interface WonGoods {
  /** the order will have the same number */
  itemid: string
  username: string
  /** their number in the table of goods */
  goods: string
  /** where they were won … */
  source: 'draw' | 'lottery'
  /** … and in which period */
  period?: string
  /** in milliseconds since 1970 */
  at: number
  isOrdered?: true
}

const day = 86_400_000

/** Whoever gives no address in this time leaves the goods. */
const patience = 15 * day

/** The newest first. */
const all = content<WonGoods[]>('wonGoods', () => {
  const now = Date.now()
  const sample = (itemid: string, { itemid: id }: Goods, days: number): WonGoods => ({
    itemid,
    username: 'luniao',
    goods: id,
    source: 'draw',
    at: now - days * day,
  })
  return [
    sample('3307415902', findGoods(835), 2),
    { ...sample('3302568190', findGoods(862), 11), isOrdered: true },
    sample('3299106733', findGoods(831), 40),
  ]
})

export function winGoods(
  { store, now }: Call,
  { username }: User,
  { itemid: id }: Goods,
  source: WonGoods['source'],
  period?: string,
): WonGoods {
  const itemid = String(randomInt(3_400_000_000, 9_999_999_999))
  const won = { itemid, username, goods: id, source, at: now, ...(period && { period }) }
  all(store).unshift(won)
  return won
}

export function wonGoodsOf({ store }: Call, { username }: User): WonGoods[] {
  return all(store).filter((one) => one.username === username)
}

/** "1": they wait for an address, "2": they are an order, "3": it is too late. */
export function stateOf({ isOrdered, at }: WonGoods, { now }: Call): '1' | '2' | '3' {
  if (isOrdered) return '2'
  return now - at > patience ? '3' : '1'
}

type Receiver = Pick<Contact, 'truename' | 'mobile' | 'address'>

/** Sends won goods to their winner: what was sent to the same address already is not sent again. */
export function sendWonGoods(call: Call, user: User, itemid: string, to: Receiver): void {
  const won = pickOne(
    all(call.store),
    (one) => one.itemid === itemid && one.username === user.username,
  )
  if (!won) throw new Refusal('没有找到这份奖品')
  if (won.isOrdered) {
    const [order] = pickLines(call.store, (line) => line.gid === itemid)
    if (order?.address === to.address && order.mobile === to.mobile) return
    throw new Refusal('这份奖品的收货信息已经提交过了')
  }
  if (stateOf(won, call) === '3') throw new Refusal('已经超过领奖时间了')
  orderPrize(
    call,
    user,
    goods.find((one) => one.itemid === won.goods)!,
    to,
    itemid,
  )
  won.isOrdered = true
}

export const wonGoods: Endpoints = {
  'promotion/updateorder'(call) {
    const [truename, mobile, address] = ['buyer_name', 'mobile', 'address'].map(call.text)
    sendWonGoods(call, needOwner(call), call.need('itemid'), { truename, mobile, address })
    return { message: '提交成功' }
  },
}
