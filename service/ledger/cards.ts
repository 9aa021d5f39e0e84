import { dayText } from '../../rules/dates'
import type { Call, Endpoints } from '../core/endpoint'
import { content } from '../core/store'
import { everGot, give } from './entries'
import { needUser, type User } from './users'

/** What brings a card for the draw, the first time on each day, by the name that the count has for it. */
const reasons = {
  brand_order_clothes_count: '当日首次预约旧衣回收',
  brand_order_book_count: '当日首次预约书籍回收',
  club_reply_count: '当日首次评论',
  heart_count: '当日首次捐赠',
}

type Occasion = keyof typeof reasons

/** How often each has happened today, by user name. */
const occasions = content<Record<string, { day: string; counts: Record<Occasion, number> }>>(
  'occasions',
  () => ({}),
)

export function giveDailyCard(call: Call, user: User, occasion: Occasion): void {
  const counts = countToday(call, user)
  if (++counts[occasion] === 1) give(call, user, 'cards', 1, reasons[occasion])
  occasions(call.store)[user.username] = { day: today(call), counts }
}

export function countToday(call: Call, { username }: User): Record<Occasion, number> {
  const known = occasions(call.store)[username]
  if (known?.day === today(call)) return { ...known.counts }
  return {
    brand_order_clothes_count: 0,
    brand_order_book_count: 0,
    club_reply_count: 0,
    heart_count: 0,
  }
}

/** How many cards a user had ever got when the card draw last told of new ones, by user name. */
const told = content<Record<string, number>>('toldCards', () => ({ luniao: 3 }))

/** The cards that are news: the card draw tells of them, once. */
function newCards(call: Call, user: User): number {
  const sum = everGot(call, user, 'cards')
  const known = told(call.store)[user.username] ?? 0
  if (call.text('channel') === 'promotion_jgg') told(call.store)[user.username] = sum
  return Math.max(0, sum - known)
}

const today = ({ now }: Call) => dayText(new Date(now))

export const cards: Endpoints = {
  /** What has happened today: the first of each kind has brought a card. */
  'promotionjgg/count'(call) {
    const user = needUser(call)
    const data = { ...countToday(call, user), new_count: newCards(call, user) }
    return { is_success: true, data }
  },
}
