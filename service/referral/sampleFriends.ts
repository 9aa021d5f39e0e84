import { people, person } from '../core/people'
import { stands } from '../ledger/road'
import type { PlayedFriend } from './friends'

const hour = 3_600_000
const { booked, inTransit, signed } = stands

/** Their pickups were weighed so long after they had joined. */
export const sampleWeighedAfter = 28 * hour

/** Days since they joined, the number of their pickup, and where it stands. */
const first: [days: number, orderId?: string, standsAt?: number][] = [
  [0.2],
  [0.6, '5830174692840152', booked],
  [52 / 24, '2749106385520934', inTransit],
  [4, '8136502947713628', signed],
  [5],
  [7, '4902718365504417', signed],
  [11, '6617390482259372', signed],
  [16, '3058264917741943', signed],
  [21, '9274016538826605', signed],
  [29, '7481935062213751', signed],
  [36, '1693840527758820', signed],
  [48, '5520718346692231', signed],
]

/** The same of those whom the friends have brought in turn, with their names. */
const second: [name: string, passport: string, through: number, days: number, orderId?: string][] =
  [
    ['doudou', '豆豆爸爸', 3, 2, '3917502846631125'],
    ['aning', '阿宁不熬夜', 3, 3],
    ['sanlou', '三楼的猫', 6, 6, '8264091735524746'],
    ['juzi', '橘子汽水', 6, 10, '6402957318837038'],
    ['manman', '慢慢来', 9, 18, '7753812096640859'],
  ]

/** Whom the sample account has brought, on two levels. */
export function sampleFriends(now: number): PlayedFriend[] {
  const direct = people.map((name, place): PlayedFriend => {
    const [days, orderId, standsAt] = first[place]
    return {
      username: 'luniao',
      name,
      passport: person(name).passport,
      joinedAt: now - days * 24 * hour,
      ...(orderId && { orderId, standsAt }),
      ...(standsAt! >= inTransit && { isPaid: true }),
      ...(place === 4 && { isAbnormal: true }),
    }
  })
  const further = second.map(([name, passport, through, days, orderId]): PlayedFriend => ({
    username: 'luniao',
    name,
    passport,
    through: people[through],
    joinedAt: now - days * 24 * hour,
    ...(orderId && { orderId, standsAt: signed, isPaid: true }),
  }))
  return [...direct, ...further]
}
