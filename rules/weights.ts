import type { OrderRecord } from './orderRecord'
import { weightBands } from './orders'

/** A weight that can be chosen for an order. */
export interface WeightBand {
  text: string
  /** the same for the screen, where the second of three parts stands out */
  parts?: [string, string, string]
  pieces?: string
  hint?: string
  /** how else the service may have kept it */
  older?: RegExp
}

export const kilogramsOfBook = 0.6

export const bookBands: WeightBand[] = [{ text: '5-30本' }, { text: '30本以上' }]

/** What the books of a band weigh: "约3-18KG". */
export function bookWeight({ text }: WeightBand): string {
  const kilograms = text.replace(/\d+/g, (books) => String(Number(books) * kilogramsOfBook))
  return `约${kilograms.replace('本', 'KG')}`
}

/** The numbers of books that the two-step booking offers, with those that its estimate counts. */
export const bookTiers = [
  { text: '5-15本', books: 15 },
  { text: '15-30本', books: 30 },
  { text: '30本以上', books: 40 },
]

const studentBands: WeightBand[] = [
  { text: '8KG以上', parts: ['', '8', 'KG以上'], pieces: '约16件夏装/6件冬装' },
]

const partnerBands: WeightBand[] = [
  {
    text: '3-5KG',
    parts: ['约', '3-5', 'KG'],
    pieces: '约6-10件',
    older: /^6-10件$|3-5.*kg/i,
  },
  {
    text: '5-10KG',
    parts: ['约', '5-10', 'KG'],
    pieces: '10-20件',
    older: /^10-20件$|5-10.*kg/i,
  },
  {
    text: '10-30KG',
    parts: ['约', '10-30', 'KG'],
    pieces: '20-60件',
    older: /^20-60件$|10-30.*kg/i,
  },
  {
    text: '30KG以上',
    parts: ['约', '30KG', '以上'],
    pieces: '60件以上',
    older: /^60件以上$|30kg/i,
  },
]

type Order = Pick<OrderRecord, 'type' | 'channel' | 'fixed_type' | 'weight'>

/** The weights that an order can be changed to. */
export function bandsOf({ type, channel, fixed_type }: Order): WeightBand[] {
  if (type === 'book') return bookBands
  if (fixed_type === 'practice_certificate') return studentBands
  return channel === 'vivadurazi' ? partnerBands : weightBands
}

/** Older texts that count as the lightest band, and what is kept in their place. */
const lightest = new Map([
  ['约5~40件', '5-20KG'],
  ['8KG以上', '8KG以上'],
])

/**
 * What an order says about its weight until another is chosen: the band, counted from 1, and the
 * text. A weight that is none of the bands stays as it is.
 */
export function bookedWeight(order: Order): { scaleflag: number; scale: string } {
  const own = String(order.weight ?? '')
  const bands = bandsOf(order)
  const band = bands.findIndex(({ text, older }) => text === own || older?.test(own))
  if (band >= 0) return { scaleflag: band + 1, scale: bands[band].text }
  const scale = lightest.get(own)
  return scale ? { scaleflag: 1, scale } : { scaleflag: 0, scale: own }
}
