import { dayText } from '../../rules/dates'
import type { Call, Endpoints } from '../core/endpoint'
import { content } from '../core/store'
import { give } from './entries'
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

function countToday(call: Call, { username }: User): Record<Occasion, number> {
  const known = occasions(call.store)[username]
  if (known?.day === today(call)) return { ...known.counts }
  return {
    brand_order_clothes_count: 0,
    brand_order_book_count: 0,
    club_reply_count: 0,
    heart_count: 0,
  }
}

const today = ({ now }: Call) => dayText(new Date(now))

export const cards: Endpoints = {
  /** What has happened today: the first of each kind has brought a card. */
  'promotionjgg/count': (call) => ({ is_success: true, data: countToday(call, needUser(call)) }),
}
