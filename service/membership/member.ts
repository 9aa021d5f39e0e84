import type { Call } from '../core/endpoint'
import type { User } from '../ledger/users'
import { growthOf, heldUntil } from './growth'
import { memberBenefits, memberLevels } from './table'

export function memberLevel(call: Call, user: User): number {
  const { whole } = growthOf(call, user)
  return memberLevels.findLast(({ min }) => whole >= min)!.vip
}

export const levelOf = (call: Call, user: User) => memberLevels[memberLevel(call, user) - 1]

/** Whether a level brings a benefit, such as "cashreview": money that is paid out without a review. */
export const brings = (vip: number, type: string) =>
  memberBenefits.some((one) => one.type === type && vip >= one.from)

export function hasBirthdayGift({ birthday, birthdayGiftYear }: User, now: number): boolean {
  const today = new Date(now)
  const [, month, day] = birthday.split('-').map(Number)
  const isToday = month === today.getMonth() + 1 && day === today.getDate()
  return isToday && birthdayGiftYear < today.getFullYear()
}

/** The last day of the user's level, as people read it; empty when it doesn't end. */
export function levelEnd(call: Call, user: User): string {
  const day = heldUntil(call, user, levelOf(call, user).min)
  return day ? `${day.getFullYear()}年${day.getMonth() + 1}月${day.getDate()}日` : ''
}

/** What the user's profile tells of the membership; a new level is told until the app has shown it. */
export function memberInfo(user: User, call: Call) {
  const { vip, name } = levelOf(call, user)
  if (call.text('is_pop') === '1') user.knownLevel = vip
  return {
    growths: growthOf(call, user).whole,
    member_vip: vip,
    vip_name: name,
    vip_pop: vip === user.knownLevel ? '0' : vip > user.knownLevel ? '1' : '2',
    vip_expire_tip: levelEnd(call, user),
    birthday: user.birthday || null,
    is_birthday_interest: hasBirthdayGift(user, call.now) ? '1' : '0',
  }
}
