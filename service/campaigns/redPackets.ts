import type { OrderRecord } from '../../rules/orderRecord'
import type { Call } from '../core/endpoint'
import { clothesChannel, redPacketChannel } from '../ledger/earnings'
import { give } from '../ledger/entries'
import { findOwner, type Order } from '../ledger/orders'
import { waitsUntil } from '../mall/gifts'
import { tellOfOrder } from '../messages/messages'

/** How an order's record tells that it brings a red packet, and whether that waits. */
export function packetMarks(order: Order, call: Call): Partial<OrderRecord> {
  if (clothesChannel(order) !== redPacketChannel) return {}
  return { orderstatus: 1, receive_redpacket_status: Number(isWaiting(order, call)) }
}

/** The packet is paid, once, when its user looks at what the order has brought; a message says how much. */
export function openPacket(order: Order, call: Call): void {
  const owner = isWaiting(order, call) && findOwner(call.store, order)
  if (!owner) return
  order.isPacketOpen = true
  const yuan = order.earned!.packet!
  give(call, owner, 'money', yuan, '旧衣回收红包', order.id)
  const packet = `您的旧衣回收订单${order.id}的红包 <b>${yuan.toFixed(2)}元</b> 已存入奖励金。`
  tellOfOrder(call, owner.username, packet)
}

function isWaiting(order: Order, { now }: Call): boolean {
  return Boolean(order.earned?.packet) && !order.isPacketOpen && waitsUntil(order) > now
}
