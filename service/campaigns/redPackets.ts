import type { OrderRecord } from '../../rules/orderRecord'
import type { Call } from '../core/endpoint'
import { redPacketChannel } from '../ledger/earnings'
import { give } from '../ledger/entries'
import { findOwner, type Order } from '../ledger/orders'

/** How an order's record tells that it brings a red packet, and whether that waits. */
export function packetMarks(order: Order): Partial<OrderRecord> {
  if (order.channel !== redPacketChannel) return {}
  return { orderstatus: 1, receive_redpacket_status: Number(isWaiting(order)) }
}

/** The packet is paid, once, when its user looks at what the order has brought. */
export function openPacket(order: Order, call: Call): void {
  const owner = isWaiting(order) && findOwner(call.store, order)
  if (!owner) return
  order.isPacketOpen = true
  give(call, owner, 'money', order.earned!.packet!, '旧衣回收红包', order.id)
}

function isWaiting({ earned, isPacketOpen }: Order): boolean {
  return Boolean(earned?.packet) && !isPacketOpen
}
