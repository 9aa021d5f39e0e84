import { endOfDay } from '../../rules/dates'
import { type Call, Refusal } from '../core/endpoint'
import { content, type Store } from '../core/store'
import type { User } from '../ledger/users'
import { findGoods, type Goods } from '../mall/goods'

/**
 * What a user was given and finds in the card pack: goods won in the card draw or brought by a pet,
 * which wait for an address, coins, and cards that double the coins of one pickup. Coupons are the
 * mall's, and what a pickup brings follows from the pickup.
 */
export interface Benefit {
  id: string
  username: string
  type: 'promotion_jgg' | 'adopt_animal' | 'credit' | 'credit_double'
  title: string
  /** below the picture base */
  picture: string
  /** the number of the goods */
  goods?: string
  /** when it was given, and until when it counts, in milliseconds since 1970 */
  at: number
  until: number
  /** the order of the mall that the goods have become */
  order?: string
}

const day = 86_400_000

/** The newest comes first. */
const all = content<Benefit[]>('benefits', (now) => {
  const sample = (
    id: string,
    type: Benefit['type'],
    days: number,
    rest: Pick<Benefit, 'title' | 'picture'> & Partial<Benefit>,
  ): Benefit => {
    const at = now - days * day
    return {
      id: `sample-${id}`,
      username: 'luniao',
      type,
      at,
      until: endOfDay(at + 30 * day),
      ...rest,
    }
  }
  return [
    sample('prize', 'promotion_jgg', 2, goodsOf(findGoods(833))),
    sample('coins', 'credit', 4, { title: '幸运翻牌 +20鹭鸟币', picture: 'rewards/coins.png' }),
    sample('double', 'credit_double', 33, { title: '鹭鸟币翻倍卡', picture: '' }),
    sample('sentPrize', 'promotion_jgg', 11, { ...goodsOf(findGoods(862)), order: '3302568190' }),
    sample('oldPrize', 'promotion_jgg', 48, goodsOf(findGoods(831))),
  ]
})

function goodsOf({ itemid: goods, title, picture }: Goods) {
  return { goods, title, picture }
}

/** Puts something into the user's card pack; goods are sent once their address is known. */
export function giveBenefit(
  { store, now }: Call,
  { username }: User,
  type: Benefit['type'],
  { title, picture, itemid: goods }: Pick<Goods, 'title' | 'picture'> & Partial<Goods>,
  days = 30,
): Benefit {
  const benefit: Benefit = {
    id: store.chance.hex(16),
    username,
    type,
    title,
    picture,
    ...(goods && { goods }),
    at: now,
    until: endOfDay(now + days * day),
  }
  all(store).unshift(benefit)
  return benefit
}

export function benefitsOf(store: Store, { username }: User): Benefit[] {
  return all(store).filter((one) => one.username === username)
}

/** Something of the user's own that still waits to be claimed. */
export function needBenefit({ store, now }: Call, { username }: User, id: string): Benefit {
  const benefit = all(store).find((one) => one.id === id && one.username === username)
  if (!benefit) throw new Refusal('没有找到这份权益')
  if (benefit.order) throw new Refusal('这份权益已经领取过了')
  if (benefit.until <= now) throw new Refusal('这份权益已经过期了')
  return benefit
}
