import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { people, person } from '../core/people'
import { entriesOf, give, take } from '../ledger/entries'
import { ordersOf } from '../ledger/orders'
import { findUser, needUser, type User } from '../ledger/users'
import { giveCoupon } from '../mall/coupons'
import { memberLevel } from '../membership/member'
import { benefitsOf, giveBenefit } from './benefits'
import { type DrawPrize, poolOf } from './drawPrizes'

const cost = '幸运翻牌'

/** How the app knows the kinds of prizes. */
const kinds = { goods: 8, coins: 9, coupon: 10, other: 11 }

const kindOf = ({ goods, coins, coupon }: DrawPrize): keyof typeof kinds =>
  goods ? 'goods' : coins ? 'coins' : coupon ? 'coupon' : 'other'

/** The kinds take turns, and so do the prizes of a kind; now and then there is one beside the nine. */
function choosePrize(call: Call, user: User): DrawPrize {
  const { cards, extra } = poolOf(memberLevel(call, user))
  const isDraw = (one: { asset: string; reason: string }) =>
    one.asset === 'cards' && one.reason === cost
  const drawn = entriesOf(call, user).filter(isDraw).length
  const turns = [...Object.keys(kinds), 'extra']
  const turn = turns[drawn % turns.length]
  const fitting = cards.filter((prize) => kindOf(prize) === turn)
  return fitting[Math.floor(drawn / turns.length) % fitting.length] ?? extra
}

/** Books a prize; gives the number under which the app hears of it, and that of a coupon. */
function book(call: Call, user: User, prize: DrawPrize): { itemid: string; coupon_id?: string } {
  if (prize.goods) return { itemid: giveBenefit(call, user, 'promotion_jgg', prize.goods).id }
  if (prize.coupon) {
    return { itemid: call.store.chance.hex(16), coupon_id: giveCoupon(call, user, prize.coupon).id }
  }
  if (!prize.coins) return { itemid: giveBenefit(call, user, 'credit_double', prize).id }
  give(call, user, 'coins', prize.coins, '幸运翻牌奖励')
  const title = `幸运翻牌 +${prize.coins}鹭鸟币`
  return { itemid: giveBenefit(call, user, 'credit', { title, picture: 'rewards/coins.png' }).id }
}

function describePrize(prize: DrawPrize, { settings }: Call) {
  const { id, title, picture, coins, coupon = '' } = prize
  return {
    id,
    title,
    thumb: `${settings.pictureBase}/${picture}`,
    introduce: String(coins ?? coupon),
  }
}

/** Where the nine prizes of a pool lie. */
const places = [1, 5, 9, 2, 4, 8, 3, 7, 6]

export const cardDraw: Endpoints = {
  'promotionjgg/list': forAnyone((call) => {
    const user = findUser(call)
    const vip = user ? memberLevel(call, user) : 1
    const { cards, extra } = poolOf(vip)
    const next = poolOf(vip + 1)?.cards ?? []
    return {
      is_success: true,
      data: {
        items: cards.map((prize, index) => ({
          ...describePrize(prize, call),
          section: places[index],
        })),
        default_item: describePrize(extra, call),
        user_join_count: user?.drawCards ?? 0,
        addstatus: Number(Boolean(user && ordersOf(call.store, user.username).length)),
        bg_images: [`${call.settings.pictureBase}/draw/pool${vip}.png`],
        vip,
        next_vip: Math.min(vip + 1, 6),
        next_items: next.map((prize) => describePrize(prize, call)),
      },
    }
  }),

  /** A card less, a prize more. */
  'promotionjgg/prize_draw'(call) {
    const user = needUser(call)
    const prize = choosePrize(call, user)
    take(call, user, 'cards', 1, cost)
    const booked = book(call, user, prize)
    return { data: { ...describePrize(prize, call), typeid: kinds[kindOf(prize)], ...booked } }
  },

  /** Who has won something lately. */
  'promotionjgg/order': forAnyone(() => ({
    data: people.map((name, index) => {
      const { cards } = poolOf((index % 6) + 1)
      return { passport: person(name).passport, title: cards[(index * 4) % 9].title }
    }),
  })),
}

/** Coins are booked with their draw: the app only reports that it has told of them. */
export function confirmCoins(call: Call): { message: string } {
  const id = call.text('reason').split('：').at(-1)
  const found = benefitsOf(call.store, needUser(call)).find((one) => one.id === id)
  if (found?.type !== 'credit') throw new Refusal('没有找到这份奖励')
  return { message: '鹭鸟币已到账' }
}
