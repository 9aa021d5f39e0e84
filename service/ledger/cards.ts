import { dayText } from '../../rules/dates'
import type { Call, Endpoints } from '../core/endpoint'
import { entriesOf, give } from './entries'
import { needUser, type User } from './users'

/** What brings a card for the draw, the first time on each day, by the name that the count has for it. */
const reasons = {
  brand_order_clothes_count: '当日首次预约旧衣回收',
  brand_order_book_count: '当日首次预约书籍回收',
  club_reply_count: '当日首次评论',
  heart_count: '当日首次捐赠',
}

type Occasion = keyof typeof reasons

export function giveDailyCard(call: Call, user: User, occasion: Occasion): void {
  if (!countToday(call, user, occasion)) give(call, user, 'cards', 1, reasons[occasion])
}

function countToday(call: Call, user: User, occasion: Occasion): number {
  const today = dayText(new Date(call.now))
  return entriesOf(call, user).filter(
    ({ asset, reason, at }) =>
      asset === 'cards' && reason === reasons[occasion] && dayText(new Date(at)) === today,
  ).length
}

export const cards: Endpoints = {
  /** The cards that the day has brought. */
  'promotionjgg/count'(call) {
    const user = needUser(call)
    const counts = (Object.keys(reasons) as Occasion[]).map((occasion) => [
      occasion,
      countToday(call, user, occasion),
    ])
    return { is_success: true, data: Object.fromEntries(counts) }
  },
}
