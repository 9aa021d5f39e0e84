import { dayText, later } from '../../rules/dates'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { content } from '../core/store'
import { rareUser } from '../ledger/rareOrders'
import { needUser, type User } from '../ledger/users'
import { findGoods, type Goods } from '../mall/goods'
import { orderPrize } from '../mall/prizes'

/** The gifts of the two boards, who has collected most and who has given most, week by week in turn. */
const gifts = [
  { recycle: findGoods(804), contribute: findGoods(837) },
  { recycle: findGoods(841), contribute: findGoods(835) },
  { recycle: findGoods(803), contribute: findGoods(863) },
  { recycle: findGoods(840), contribute: findGoods(861) },
]

/** Who stands on which board. */
const boards: Record<string, 'recycle' | 'contribute'> = {
  luniao: 'recycle',
  [rareUser]: 'contribute',
}

/** Where gifts were sent to, by user name and week. */
const sent = content<Record<string, Record<string, Sent>>>('boardGifts', () => ({}))

interface Sent {
  truename: string
  mobile: string
  region: string
  address: string
}

/** A week that has ended, from Monday to Sunday: the last one, or one so many weeks before. */
function weekBefore({ now }: Call, weeks = 0) {
  const today = new Date(now)
  const start = later(today, -((today.getDay() + 6) % 7) - 7 * (weeks + 1))
  const number = Math.round(start.getTime() / (7 * 86_400_000))
  return {
    start_time: dayText(start),
    end_time: dayText(later(start, 6)),
    ...gifts[number % gifts.length],
  }
}

function describeGifts(
  { recycle, contribute, ...days }: ReturnType<typeof weekBefore>,
  call: Call,
) {
  const picture = (goods: Goods) => `${call.settings.pictureBase}/${goods.picture}`
  return {
    ...days,
    recycle_mall_thumb: picture(recycle),
    recycle_mall_title: recycle.title,
    contribute_mall_thumb: picture(contribute),
    contribute_mall_title: contribute.title,
  }
}

function needBoard({ username }: User): 'recycle' | 'contribute' {
  if (!Object.hasOwn(boards, username)) throw new Refusal('您本期暂未上榜，继续加油哦~')
  return boards[username]
}

/** How many weeks there have been. */
const pastWeeks = 12

export const boardGifts: Endpoints = {
  'promotiontopgift/show'(call) {
    const user = needUser(call)
    const type = needBoard(user)
    const week = weekBefore(call)
    const known = sent(call.store)[user.username]?.[week.start_time]
    const state = { itemid: week.start_time, type, status: known ? 2 : 1, ...known }
    return { code: 200, data: { ...describeGifts(week, call), ...state } }
  },

  /** Takes where a gift goes, once: it becomes a paid order of the mall. */
  'promotiontopgift/addorder'(call) {
    const user = needUser(call)
    const week = weekBefore(call)
    const goods = week[needBoard(user)]
    if (call.need('id') !== week.start_time) throw new Refusal('这一期的礼物已经过了领取时间')
    const own = (sent(call.store)[user.username] ??= {})
    if (own[week.start_time]) throw new Refusal('收货信息已经提交过了')
    const [truename, mobile, region, address] = ['truename', 'mobile', 'region', 'address'].map(
      call.need,
    )
    orderPrize(call, user, goods, { truename, mobile, address: region + address })
    own[week.start_time] = { truename, mobile, region, address }
    return { code: 200, message: '提交成功' }
  },

  'promotiontopgift/pastlist': forAnyone((call) => {
    const weeks = Array.from({ length: pastWeeks }, (_, index) => ({
      ...describeGifts(weekBefore(call, index + 1), call),
      recycle_number: 50 - ((index * 7) % 23),
      contribute_number: 30 - ((index * 5) % 17),
    }))
    return { code: 200, data: pageOf(weeks, call, 5) }
  }),
}
