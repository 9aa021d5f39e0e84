/*
 * Puts together the history of a person: joining, pickups, birthdays and medals, as dated entries.
 * `lifeOf` supplies the basic facts for real users, for played people and for the operator, so the
 * rest can treat them mostly alike. What played people have done is calculated from their place in
 * `people` and not stored, so it comes out the same at every call. Times are in milliseconds until
 * `describeMilestone` turns them into days.
 */
import { dayText } from '../../rules/dates'
import { medalPicture } from '../achievements/drawings'
import { medalsOf } from '../achievements/medals'
import type { Call } from '../core/endpoint'
import { joinedAt, people, person, type PersonName } from '../core/people'
import { look } from '../core/store'
import { weighed } from '../ledger/earnings'
import { collectedAt, ordersOf } from '../ledger/orders'
import { users } from '../ledger/users'

const day = 86_400_000

/** Something worth remembering of the years with the service. */
interface Milestone {
  type: 'brand' | 'medal' | 'reg' | 'birthday'
  title?: string | number
  content?: string | number
  /** its picture, below the picture base */
  picture: string
  /**
   * Milliseconds, which the list is sorted by.
   */
  at: number
}

/** Who somebody is, whether a user or one of the people who are played. */
export function lifeOf(call: Call, username: string) {
  const user = look(users(call.store)).find((one) => one.username === username)
  if (user) {
    const { gender, birthday, regtime, credittop } = user
    // A gender not given stays empty; otherwise 男 is 1 and anything else 2. `regtime` is in
    // seconds, hence the factor.
    return {
      gender: gender && (gender === '男' ? 1 : 2),
      birthday,
      joined: regtime * 1000,
      credittop,
    }
  }
  // The cast checks nothing; a place below 0 is what shows that the name isn't one of the played
  // people.
  const name = username as PersonName
  const place = people.indexOf(name)
  // the operator itself
  if (place < 0) return { gender: '', birthday: '', joined: joinedAt(people[0]), credittop: 4400 }
  const { gender, birthday } = person(name)
  // Spreads the points without chance: place 5 gives 35 % 12 = 11, so 260 + 11 * 420 = 4880, the
  // highest possible. Reordering `people` changes everybody's figure.
  return {
    gender,
    birthday,
    joined: joinedAt(name),
    credittop: 260 + ((place * 7) % 12) * 420,
  }
}

/** The milestones of somebody's years, the newest first. */
export function milestonesOf(call: Call, username: string): Milestone[] {
  const { joined, birthday } = lifeOf(call, username)
  // Somebody who joined today already has 1 day, never 0.
  const found: Milestone[] = [
    {
      type: 'reg',
      content: `${Math.max(1, Math.floor((call.now - joined) / day))}天`,
      picture: 'people/joined.png',
      at: joined,
    },
    ...pickupsOf(call, username, joined),
    ...(birthday ? birthdaysOf(call, birthday, joined) : []),
    ...medalsOf(call, username).flatMap(({ medal, at }): Milestone[] =>
      at ? [{ type: 'medal', title: medal.name, picture: medalPicture(medal, true), at }] : [],
    ),
  ]
  return found.toSorted((one, other) => other.at - one.at)
}

/** The birthdays since somebody joined. */
function birthdaysOf({ now }: Call, birthday: string, joined: number): Milestone[] {
  const born = Number(birthday.slice(0, 4))
  // One entry for each year of age, so a birthday still to come this year isn't among them. Born
  // 1992-09-16, the first entry falls on 1993-09-16; the filter then drops those before joining.
  return Array.from({ length: ageOf(birthday, now) }, (_, index): Milestone => {
    const title = index + 1
    const at = new Date(`${born + title}${birthday.slice(4)}T00:00`).getTime()
    const content = Math.floor((at - joined) / day)
    return { type: 'birthday', title, content, picture: 'people/birthday.png', at }
  }).filter(({ at }) => at > joined)
}

function pickupsOf(call: Call, username: string, joined: number): Milestone[] {
  const place = people.indexOf(username as PersonName)
  // Real pickups count once they have earned something, appliances aside. Played people get one
  // for every 96 full days: place 2, turn 1 weighs 5 + (109 % 90) / 10 = 6.9 kilograms and falls
  // 107 days after joining.
  const weights =
    place < 0
      ? ordersOf(call.store, username)
          .filter(({ earned, type }) => earned && type !== 'appliances')
          .map((order) => ({ kilograms: weighed(order), at: collectedAt(order, call) }))
      : Array.from({ length: Math.floor((call.now - joined) / (96 * day)) }, (_, turn) => ({
          kilograms: 5 + ((place * 31 + turn * 47) % 90) / 10,
          at: joined + (turn * 96 + 9 + place) * day,
        }))
  return weights.map(({ kilograms, at }) => ({
    type: 'brand',
    title: '您回收旧物',
    content: kilograms,
    picture: 'people/pickup.png',
    at,
  }))
}

/** A milestone as the app reads it. */
export function describeMilestone({ picture, at, ...told }: Milestone, { settings }: Call) {
  return { ...told, thumb: `${settings.pictureBase}/${picture}`, addtime: dayText(new Date(at)) }
}

/** How old somebody is today. */
export function ageOf(birthday: string, now: number): number {
  const today = dayText(new Date(now))
  const years = Number(today.slice(0, 4)) - Number(birthday.slice(0, 4))
  // Month and day compare as text, which works because both are padded with zeros. Born
  // 1990-09-16, somebody is 33 on 2024-05-01 and turns 34 on the birthday itself.
  return years - Number(today.slice(5) < birthday.slice(5))
}
