import type { Contact } from '../../rules/address'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { needUser, type User } from '../ledger/users'
import { goods } from '../mall/goods'
import { orderPrize } from '../mall/prizes'
import { needBenefit } from './benefits'

/** Sends goods of the card pack to their owner: from then on they are a paid order of the mall. */
export function sendWonGoods(
  call: Call,
  user: User,
  id: string,
  to: Pick<Contact, 'truename' | 'mobile' | 'address'>,
): void {
  const benefit = needBenefit(call, user, id)
  const won = goods.find(({ itemid }) => itemid === benefit.goods)
  if (!won) throw new Refusal('这份权益不用邮寄')
  benefit.order = orderPrize(call, user, won, to)
}

export const wonGoods: Endpoints = {
  'promotion/updateorder'(call) {
    const [truename, mobile, address] = ['buyer_name', 'mobile', 'address'].map(call.text)
    sendWonGoods(call, needUser(call), call.need('itemid'), { truename, mobile, address })
    return { message: '提交成功' }
  },
}
