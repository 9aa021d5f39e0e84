import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'
import { loginExpired } from '../rules/account'
import { type Call, Refusal } from './endpoint'
import { content } from './store'

export interface User {
  username: string
  /** the nickname */
  passport: string
  /** salt and hash; empty until a password is set */
  password: string
  token: string
  credit: number
  mobile: string
  groupid: string
  alipayid: string
  wxopenid: string
  memberid: string
  /** unread messages, and benefit cards with coupons */
  messages: number
  benefits: number
}

/** The account that a first start brings; the README names it. */
export const users = content<User[]>('users', () => [
  {
    ...newUser(),
    username: 'luniao',
    passport: '小鹭',
    password: hashPassword('luniao123'),
    mobile: '13800000001',
    credit: 1280,
    messages: 2,
    benefits: 3,
  },
])

export function newUser(): User {
  const id = randomBytes(4).toString('hex')
  return {
    username: `qln_${id}`,
    passport: `鹭友${id.slice(0, 4)}`,
    password: '',
    token: randomBytes(16).toString('hex'),
    credit: 0,
    mobile: '',
    groupid: '6',
    alipayid: '',
    wxopenid: '',
    memberid: randomBytes(6).toString('hex'),
    messages: 0,
    benefits: 0,
  }
}

/** Who asks: by the token where one is sent, else by the user name. */
export function needUser({ text, store }: Call): User {
  const [auth, username] = [text('auth'), text('username')]
  const user = users(store).find((one) => (auth ? one.token === auth : one.username === username))
  if (!user) throw new Refusal(loginExpired)
  return user
}

export function hashPassword(password: string): string {
  const salt = randomBytes(16).toString('hex')
  return `${salt} ${scryptSync(password, salt, 32).toString('hex')}`
}

export function isPassword(password: string, stored: string): boolean {
  const [salt, hash] = stored.split(' ')
  return Boolean(hash) && timingSafeEqual(scryptSync(password, salt, 32), Buffer.from(hash, 'hex'))
}
