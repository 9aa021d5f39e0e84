import { cashPrice, isApplianceShipped, isPaidOnSigning } from '../../rules/orderRecord'
import { rewardSettings, weightSettings } from '../../rules/rewardSettings'
import { firstOrderCoins } from '../../rules/rewards'
import { kilogramsOfBook } from '../../rules/weights'
import type { Order } from './orders'

/** What an order earns once it is weighed. */
export interface Earnings {
  coins: number
  yuan: number
  /** what a good cause gets: coins, or grams of pet food */
  gift: number
  /** grams of Ant Forest energy */
  energy: number
  /** charity hearts, beside a reward that the user keeps */
  hearts: number
  /** yuan in a red packet, which waits in the card pack */
  packet?: number
}

/** The courier weighs an order within the band that was booked; a book has about 600 grams. */
export function weighed({ id, weight }: Order): number {
  const [low = 0, high = low * 1.5] = (weight.match(/\d+/g) ?? []).map(Number)
  const kilograms = low + ((high - low) * Number(id.slice(-2))) / 100
  return Math.round(kilograms * (weight.includes('本') ? kilogramsOfBook * 10 : 10)) / 10
}

/** What a pickup gives to stray animals, with its grams for a kilogram of clothes. */
export function foodOf({ food }: Order): NonNullable<Order['food']> {
  return food ?? { name: '狗粮', grams: 25 }
}

export function earningsOf(order: Order): Earnings {
  const { type, channel, fixed_type: kind, prices, hasEnergy } = order
  const nothing = { coins: 0, yuan: 0, gift: 0, energy: 0, hearts: 0 }
  if (type === 'appliances') {
    return { ...nothing, yuan: isApplianceShipped(channel) ? Number(order.weight) : 0 }
  }
  const weight = weighed(order)
  const energy = type === 'book' ? 560 : Math.min(9763, weight * rewardSettings.clothes_base_energy)
  const earned: Earnings = { ...nothing, energy: hasEnergy ? Math.round(energy) : 0 }
  if (['', 'fixed_credit', 'fixed_fufei', 'fixed_renew'].includes(kind)) {
    earned.hearts = Math.round(weight * prices.heart)
  }
  if (clothesChannel(order) === redPacketChannel) earned.packet = redPacket(order, weight)
  // an order without a kind earns coins too
  if (!kind || kind === 'fixed_credit') {
    const more = kind && order.isFirst ? firstOrderCoins : 0
    earned.coins = Math.round(weight * coinPrice(order)) + more
  }
  if (kind === 'fixed_fufei') {
    earned.yuan = roundSum(weight * cashPrice({ equity_xj_price: prices.price, ...order.more }))
  }
  if (kind === 'fixed_animal') earned.gift = Math.round(weight * foodOf(order).grams)
  if (['fixed_crowd', 'fixed_sell', 'fixed_axzl'].includes(kind)) {
    earned.gift = Math.round(weight * prices.heart)
  }
  return earned
}

/** Coins for a kilogram, with the coupon that doubles them. */
export function coinPrice({ coupon, prices }: Order): number {
  return prices.lnb * (coupon ? 2 : 1)
}

export const redPacketChannel = 'yjhxhb'

/** An order's channel, for campaigns that count clothes alone: books may come on theirs too. */
export const clothesChannel = ({ type, channel }: Order) => (type === 'clothes' ? channel : '')

/** A sum between the ends that the weight allows; it stays the same for an order. */
function redPacket({ id }: Order, weight: number): number {
  const bands = [10, 20, 30, 100, Infinity]
  const names = ['5_10', '10_20', '20_30', '30_100', '100']
  const place = bands.findIndex((end) => weight < end)
  const { min, max } = weightSettings[`weight_setting${names[place]}`]
  return roundSum(min + ((max - min) * Number(id.slice(-3))) / 1000)
}

/** Whether it is paid out once it is signed for, and not in transit already. */
export function paysOnSigning({ type, fixed_type, more }: Order): boolean {
  return isPaidOnSigning({ type, ...more }, fixed_type === 'fixed_credit' ? 'coins' : 'cash')
}

/** A sum without a floating-point tail. */
export function roundSum(amount: number): number {
  return Math.round(amount * 100) / 100
}
