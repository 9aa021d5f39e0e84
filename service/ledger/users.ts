import { scryptSync, timingSafeEqual } from 'node:crypto'
import { loginExpired } from '../../rules/answers'
import { type Call, Refusal } from '../core/endpoint'
import { avatarOf, people, person, type PersonName } from '../core/people'
import { content, look, pickOne, type Store } from '../core/store'
import type { Chance } from '../core/world'
import { barredUser } from './barredOrders'
import { rareUser } from './rareOrders'

export interface User {
  username: string
  /** the nickname */
  passport: string
  /** salt and hash; empty until a password is set */
  password: string
  /** one for each phone that is logged in, the newest first */
  tokens: string[]
  /** coins now, and ever earned */
  credit: number
  credittop: number
  /** reward money in yuan */
  money: number
  heart: number
  /** environmental gold in yuan, and cards for a draw */
  gold: number
  drawCards: number
  /** kilograms collected so far */
  userweight: number
  /** what the member level rests on */
  growths: number
  /** registered when, in seconds since 1970 */
  regtime: number
  /** no answer to a login is known to have arrived yet */
  isNew?: true
  /** whether pickups earn Ant Forest energy, and for whom; only `alipayid` can log in */
  energy: boolean
  energyAlipay: string
  mobile: string
  groupid: string
  alipayid: string
  wxopenid: string
  memberid: string
  /** such as "1990-05-20", or the empty text */
  birthday: string
  gender?: '男' | '女'
  /** the member levels whose gift was taken, with the order in the mall that brings it */
  gifts?: Record<number, string>
  /** the last year whose birthday gift was claimed */
  birthdayGiftYear: number
  partner: '' | 'active' | 'barred'
  /** the member level that the user was told of last */
  knownLevel: number
}

/**
 * The account that a first start brings, which the README names, one whose pickups are rare ones,
 * and one that can't book. What they have stands here: the ledger's oldest entries make up for all others.
 */
export const users = content<User[]>('users', (_, chance) => [
  {
    ...newUser(chance, Date.parse('2024-11-08')),
    username: 'luniao',
    passport: '小鹭',
    password: hashPassword('luniao123', chance),
    mobile: '13800000001',
    credit: 1280,
    credittop: 2460,
    money: 350,
    gold: 9.6,
    heart: 18,
    userweight: 132.9,
    gender: '女',
    growths: 688,
    groupid: '14',
    drawCards: 4,
    birthday: '1992-09-16',
    partner: 'active',
    knownLevel: 3,
  },
  {
    ...newUser(chance, Date.parse('2025-11-02')),
    username: rareUser,
    passport: '青叶',
    mobile: '13800000106',
    credit: 520,
    credittop: 640,
    money: 26.5,
    heart: 280,
    userweight: 126.6,
    growths: 11_497,
    knownLevel: 6,
  },
  {
    ...newUser(chance, Date.parse('2026-04-18')),
    username: barredUser,
    passport: '南乔',
    mobile: '13800000105',
    credit: 284,
    credittop: 284,
    heart: 28,
    userweight: 7,
    growths: 35,
  },
])

export function newUser(chance: Chance, now: number): User {
  const id = chance.hex(4)
  return {
    username: `qln_${id}`,
    passport: `鹭友${id.slice(0, 4)}`,
    password: '',
    tokens: [chance.hex(16)],
    credit: 0,
    credittop: 0,
    money: 0,
    heart: 0,
    gold: 0,
    drawCards: 0,
    userweight: 0,
    growths: 0,
    regtime: Math.floor(now / 1000),
    energy: false,
    energyAlipay: '',
    mobile: '',
    groupid: '6',
    alipayid: '',
    wxopenid: '',
    memberid: chance.hex(6),
    birthday: '',
    birthdayGiftYear: 0,
    partner: '',
    knownLevel: 1,
  }
}

/** Who asks, where a guest may ask too. Only the login token proves it: user names are public. */
export function findUser({ token, store }: Call): User | undefined {
  return token ? pickOne(users(store), ({ tokens }) => tokens.includes(token)) : undefined
}

/** Who asks. The name among the values says whose matters are meant, which are nobody else's. */
export function needUser(call: Call): User {
  const user = findUser(call)
  // beside a partner's own name, `username` is one of the partner's members
  const named = ['hhr_username', 'username', 'buyer'].map(call.text).find(Boolean)
  if (!user || (named && named !== user.username)) throw new Refusal(loginExpired)
  return user
}

/**
 * The same where a guest may ask too, who names nobody: with an expired login nobody is told that they
 * have nothing.
 */
export function findNamed(call: Call): User | undefined {
  return call.text('username') ? needUser(call) : findUser(call)
}

/** Lets one more phone in; of very many the oldest has to log in again. */
export function newToken({ chance }: Store, user: User): string {
  user.tokens = [chance.hex(16), ...user.tokens.slice(0, 9)]
  return user.tokens[0]
}

/** A mobile number belongs to one account. */
export function refuseTaken({ store }: Call, { username }: User, mobile: string): void {
  const isTaken = look(users(store)).some(
    (one) => one.mobile === mobile && one.username !== username,
  )
  if (isTaken) throw new Refusal('这个手机号已经绑定了账号，请换一个')
}

export function alipayOf({ alipayid, energyAlipay }: User): string {
  return alipayid || energyAlipay
}

export function hashPassword(password: string, chance: Chance): string {
  const salt = chance.hex(16)
  return `${salt} ${scryptSync(password, salt, 32).toString('hex')}`
}

export function isPassword(password: string, stored: string): boolean {
  const [salt, hash] = stored.split(' ')
  return Boolean(hash) && timingSafeEqual(scryptSync(password, salt, 32), Buffer.from(hash, 'hex'))
}

/** How others see somebody. People who are played have their names from the table of these. */
export function personOf(store: Store, username: string): { passport: string; avatar: string } {
  const isPlayed = people.includes(username as PersonName)
  const passport = isPlayed
    ? person(username as PersonName).passport
    : (look(users(store)).find((user) => user.username === username)?.passport ?? '热心用户')
  return { passport, avatar: avatarOf(username) }
}
