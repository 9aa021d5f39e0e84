import type { LoginAnswer } from '../../rules/account'
import { isOwnNumber } from './carrier'
import { limitAttempts } from '../core/attempts'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { pickOne } from '../core/store'
import { needMobile, sendCode, useCode } from './smsCodes'
import { give } from '../ledger/entries'
import {
  alipayOf,
  isPassword,
  needUser,
  newToken,
  newUser,
  type User,
  users,
} from '../ledger/users'

const guesses = limitAttempts(5, 10 * 60_000, '密码错误次数过多，请10分钟后再试')
const wrongLogin = '用户名或密码错误'

/** No user name or number is longer: guesses at longer ones needn't be counted. */
const longestName = 40

export const login: Endpoints = {
  'brand/send_sms': {
    isPublic: true,
    hasOwnProof: true,
    answer(call) {
      sendCode(call)
      return { message: '验证码已发送' }
    },
  },

  'brand/register_login': forAnyone((call) => {
    const mobile = needMobile(call.text('mobile'))
    if (call.text('univerify') === '1') {
      const isOwn = isOwnNumber(mobile, call.need('access_token'), call.need('openid'))
      if (!isOwn) throw new Refusal('本机号码校验失败，请使用其他方式登录')
    } else {
      useCode(call)
    }
    return logIn(call, 'mobile', mobile, 'token')
  }),

  'member/login': forAnyone(({ text, store, now }) => {
    const name = text('username')
    if (name.length > longestName) throw new Refusal(wrongLogin)
    const user = users(store).find(
      ({ username, mobile }) => name && [username, mobile].includes(name),
    )
    // the app also comes back with the token of its last login, which nobody can guess
    const token = text('token')
    if (!token) guesses.check(name, now)
    const isOwner = token
      ? user?.tokens.includes(token)
      : user && isPassword(text('password'), user.password)
    if (!user || !isOwner) {
      if (!token) guesses.note(name, now)
      throw new Refusal(wrongLogin)
    }
    if (!token) guesses.forget(name)
    return { data: describe(user, { token: token || newToken(store, user) }) }
  }),

  'webln/bind': forAnyone(
    (call) =>
      bind(call, 'wxopenid', call.need('code')) ??
      logIn(call, 'wxopenid', call.need('code'), 'zivud_auth'),
  ),

  'aliapp/getauthinfostr': forAnyone(() => ({
    data: { data: 'apiname=com.alipay.account.auth&trial=1' },
  })),

  /** Logs in by Alipay, or lets a user's pickups earn energy for an Alipay account. */
  'aliapp/bind': forAnyone((call) => {
    const authcode = call.need('authcode')
    if (call.text('bind_energy') !== '1') {
      return bind(call, 'alipayid', authcode) ?? logIn(call, 'alipayid', authcode, 'zivud_auth')
    }
    Object.assign(needUser(call), { energy: true, energyAlipay: authcode })
    return { message: '授权成功' }
  }),
}

/** Gives an outside account that nobody has to a user who names both proofs; a login names none. */
function bind(call: Call, owned: 'wxopenid' | 'alipayid', value: string) {
  if (!call.text('username') || !call.text('auth')) return undefined
  const user = needUser(call)
  const owner = users(call.store).find((one) => one[owned] === value)
  if (owner && owner !== user) return undefined
  user[owned] = value
  return { message: '授权成功', data: describe(user, { zivud_auth: call.token }) }
}

/** Logs in whoever owns a number or an outside account, and registers them the first time. */
function logIn(
  call: Call,
  owned: 'mobile' | 'wxopenid' | 'alipayid',
  value: string,
  tokenField: 'token' | 'zivud_auth',
) {
  const { store, now } = call
  const known = users(store).find((user) => user[owned] === value)
  const user = known ?? { ...newUser(store.chance, now), isNew: true, [owned]: value }
  if (!known) {
    users(store).push(user)
    give(call, user, 'coins', 2, '青鹭鸟见面礼')
  }
  return { data: describe(user, { [tokenField]: newToken(store, user) }, user.isNew) }
}

/** The answer to somebody's first login has arrived, since its token is used. */
export function noteArrival({ store, token }: Call): void {
  const isArriving = (one: User) => Boolean(one.isNew && one.tokens.includes(token))
  const user = pickOne(users(store), isArriving)
  if (user) delete user.isNew
}

/** What the app keeps of its user. */
export function describe(
  user: User,
  token: Pick<LoginAnswer, 'token' | 'zivud_auth'>,
  isNew = false,
): LoginAnswer {
  const { passport, username, credit, mobile, groupid, wxopenid, memberid } = user
  const fields = { passport, username, credit, mobile, groupid, wxopenid, memberid }
  const flags = { is_new: Number(isNew), invite_code_status: 0 }
  return { ...fields, alipayid: alipayOf(user), ...token, ...flags }
}
