import { dayText, timeText } from '../../../rules/dates'
import type { Call } from '../../core/endpoint'
import type { User } from '../../ledger/users'
import { usablePropCards } from '../propCards'
import { countEntries, findEntry, oddsOf } from './entries'
import { type Period, playedCount } from './periods'

/** The prize of a period, under the names that all answers have for it. */
export function describePrize({ prize, id }: Period, { settings }: Call) {
  const picture = `${settings.pictureBase}/${prize.picture}`
  return {
    itemid: id,
    stage: id,
    name: prize.title,
    mall_id: prize.itemid,
    mall_title: prize.title,
    mall_thumb: picture,
    mall_pic: [picture],
    mall_yprice: prize.yuan.toFixed(2),
    prize_type: prize.isPacket ? '2' : '1',
  }
}

/** The same with its pictures as the text of a list, as records have them. */
export function recordPrize(period: Period, call: Call) {
  const prize = describePrize(period, call)
  return { ...prize, mall_pic: JSON.stringify(prize.mall_pic) }
}

/** A whole number of seconds until a moment, less than 0 once it is past. */
const secondsTo = (moment: number, now: number) =>
  moment > now ? Math.ceil((moment - now) / 1000) : Math.min(-1, Math.ceil((moment - now) / 1000))

export function describePeriod(period: Period, call: Call, user?: User) {
  const { now } = call
  const { startsAt, drawnAt, endsAt, prize } = period
  return {
    ...describePrize(period, call),
    start: timeText(startsAt),
    open: timeText(drawnAt),
    countdown: secondsTo(drawnAt, now),
    endcountdown: secondsTo(endsAt, now),
    is_close: '0',
    isopened: drawnAt <= now ? '1' : '0',
    isjoin: findEntry(call, user, period.id) ? '1' : '0',
    joinsum: joinedCount(period, call),
    zero_setting: prize.isPacket ? '0' : '1',
    base: 120 + (Number(period.id) % 80),
    zero_user: Math.floor(playedCount(period, now) / 90),
  }
}

export function joinedCount(period: Period, call: Call): number {
  return playedCount(period, call.now) + countEntries(call, period)
}

/** What somebody who looks at one period sees beside that. */
export function describeOdds(period: Period, call: Call, user?: User) {
  const { value, level, missing } = user
    ? oddsOf(call, user, period.id)
    : { value: 0, level: 1, missing: 0 }
  return {
    content: `<p>${period.prize.about}</p>`,
    odds_card_num: user ? usablePropCards(call, user).length : 0,
    award_value: value,
    exceed_num: Math.floor(joinedCount(period, call) * Math.min(0.98, 0.08 + value * 0.09)),
    rate_level: level,
    rate_diff: missing,
  }
}

/** The period that comes next, and the one after it. */
export function describeNext(period: Period, call: Call, isSubscribed: boolean) {
  return {
    ...describePrize(period, call),
    start: timeText(period.startsAt),
    countdown: secondsTo(period.startsAt, call.now),
    start_subscribe_status: Number(isSubscribed),
    subscribe_count: 260 + ((Number(period.id) * 13) % 400) + Number(isSubscribed),
  }
}

/** The cards that can't be used tomorrow any more, as one line. */
export function describeExpiring(call: Call, user?: User) {
  const cards = user ? usablePropCards(call, user) : []
  const [first, ...others] = cards.filter(({ to }) => isToday(to, call.now))
  if (!first) return {}
  const hour = Math.ceil((first.to - call.now) / 3_600_000)
  return { num: others.length + 1, name: first.name, hour }
}

export const isToday = (moment: number, now: number) =>
  dayText(new Date(moment)) === dayText(new Date(now))
