/*
 * Logs users in by SMS code, by the carrier's proof, by password or last token, or by an outside
 * account. All but 'member/login' end in logIn, which finds or registers the user, and describe
 * shapes the answer for each of them. A login by SMS code needs 'brand/send_sms' first: it stores
 * the sending time by number in the shared content sentCodes, which useCode checks and clears.
 */
import type { LoginAnswer } from '../rules/account'
import { smsCodeProof } from '../rules/signature'
import { isOwnNumber } from './carrier'
import { type Call, type Endpoints, Refusal } from './endpoint'
import { content } from './store'
import { isPassword, newUser, type User, users } from './users'

/** When the last SMS code went to a number, in milliseconds since 1970. */
const sentCodes = content<Record<string, number>>('smsCodes', () => ({}))
const codeLife = 10 * 60_000

export const account: Endpoints = {
  'brand/send_sms': {
    hasOwnProof: true,
    // The proof covers the number, the salt and the time that the call names, so a signature made
    // for one number doesn't fit another. Nothing is stored before it matches. Sending again
    // overwrites the time, and the ten minutes start anew.
    answer({ need, text, store, settings, now }) {
      const mobile = needMobile(text('mobile'))
      const proof = smsCodeProof(mobile, settings.salt, need('timestrap'))
      if (need('sign') !== proof) throw new Refusal('验证码请求有误，请稍后再试')
      sentCodes(store)[mobile] = now
      console.info(`SMS to ${mobile}: ${settings.smsCode}`)
      return { message: '验证码已发送' }
    },
  },

  'brand/register_login'(call) {
    const mobile = needMobile(call.text('mobile'))
    if (call.text('univerify') === '1') {
      const isOwn = isOwnNumber(mobile, call.need('access_token'), call.need('openid'))
      if (!isOwn) throw new Refusal('本机号码校验失败，请使用其他方式登录')
    } else {
      useCode(call, mobile)
    }
    return logIn(call, 'mobile', mobile, 'token')
  },

  'member/login'({ text, store }) {
    const name = text('username')
    // An empty name must match nobody; includes('') would otherwise find a user whose mobile is
    // ''.
    const user = users(store).find(
      ({ username, mobile }) => name && [username, mobile].includes(name),
    )
    // the app also comes back with the token of its last login
    const isOwner = text('token')
      ? user?.token === text('token')
      : user && isPassword(text('password'), user.password)
    // An unknown name and a wrong password get the same message, which doesn't tell which of the
    // two it was.
    if (!user || !isOwner) throw new Refusal('用户名或密码错误')
    return { data: describe(user, 'token', false) }
  },

  'webln/bind': (call) => logIn(call, 'wxopenid', call.need('code'), 'zivud_auth'),

  'aliapp/getauthinfostr': () => ({ data: { data: 'apiname=com.alipay.account.auth&trial=1' } }),

  'aliapp/bind': (call) => logIn(call, 'alipayid', call.need('authcode'), 'zivud_auth'),
}

/** Logs in whoever owns a number or an outside account, and registers them the first time. */
function logIn(
  { store, now }: Call,
  owned: 'mobile' | 'wxopenid' | 'alipayid',
  value: string,
  tokenField: 'token' | 'zivud_auth',
) {
  const known = users(store).find((user) => user[owned] === value)
  // The computed key stores the value in the field by which the next login searches, so that one
  // finds this user and answers is_new 0 instead of 1.
  const user = known ?? { ...newUser(now), [owned]: value }
  if (!known) users(store).push(user)
  return { data: describe(user, tokenField, !known) }
}

/**
 * Fields are picked by name, so the password of the user doesn't get into the answer. The token
 * goes out under the name that the endpoint's caller reads.
 */
function describe(user: User, tokenField: 'token' | 'zivud_auth', isNew: boolean): LoginAnswer {
  const { passport, username, token, credit, mobile, groupid, alipayid, wxopenid, memberid } = user
  const fields = { passport, username, credit, mobile, groupid, alipayid, wxopenid, memberid }
  return { ...fields, [tokenField]: token, is_new: Number(isNew), invite_code_status: 0 }
}

/**
 * Takes a 1 and ten more digits, such as 13900000071; a country code or spaces are refused.
 */
function needMobile(mobile: string): string {
  if (!/^1\d{10}$/.test(mobile)) throw new Refusal('请输入正确的手机号码')
  return mobile
}

/** A code counts once, and only for the number that it was sent to. */
function useCode({ text, store, settings, now }: Call, mobile: string): void {
  const codes = sentCodes(store)
  // A number without a code counts as sent in 1970 and so is never fresh. A code works for 599,999
  // ms after sending and no longer at 600,000.
  const isFresh = now - (codes[mobile] ?? 0) < codeLife
  if (!isFresh || text('mobilecode') !== settings.smsCode) throw new Refusal('验证码错误或已过期')
  delete codes[mobile]
}
