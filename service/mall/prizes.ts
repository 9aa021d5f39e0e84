import type { Contact } from '../../rules/address'
import { type Call, Refusal } from '../core/endpoint'
import type { User } from '../ledger/users'
import type { Goods } from './goods'
import { placeLine } from './orders'

/** What a user has won or was given becomes an order that is paid already; gives its number. */
export function orderPrize(
  call: Call,
  user: User,
  { itemid: mallid, title, picture: thumb }: Pick<Goods, 'itemid' | 'title' | 'picture'>,
  contact: Pick<Contact, 'truename' | 'mobile' | 'address'>,
): string {
  const { truename, mobile, address } = contact
  if (!truename || !mobile || !address) throw new Refusal('请先填写完整的收货信息')
  const line = {
    mallid,
    title,
    thumb,
    status: '2',
    paidAt: call.now,
    paytype: '1',
    truename,
    mobile,
    address,
  } as const
  return placeLine(call, user, line).gid
}
