import { memberGrade } from '../../rules/userInfo'
import type { Call } from '../core/endpoint'
import type { User } from '../ledger/users'

/** Growth values at which the member levels from 2 on begin. */
const levels = [100, 500, 2000, 5000, 10000]

export function memberLevel({ growths }: User): number {
  return 1 + levels.filter((start) => growths >= start).length
}

export function hasBirthdayGift({ birthday, birthdayGiftYear }: User, now: number): boolean {
  const today = new Date(now)
  const [, month, day] = birthday.split('-').map(Number)
  const isToday = month === today.getMonth() + 1 && day === today.getDate()
  return isToday && birthdayGiftYear < today.getFullYear()
}

/** What the user's profile tells of the membership; a new level is told until the app has shown it. */
export function memberInfo(user: User, { text, now }: Call) {
  const level = memberLevel(user)
  if (text('is_pop') === '1') user.knownLevel = level
  return {
    growths: user.growths,
    member_vip: level,
    vip_name: memberGrade(level).title,
    vip_pop: level === user.knownLevel ? '0' : level > user.knownLevel ? '1' : '2',
    vip_expire_tip: level > 1 ? `${new Date(now).getFullYear()}年12月31日` : '',
    birthday: user.birthday || null,
    is_birthday_interest: hasBirthdayGift(user, now) ? '1' : '0',
  }
}
