import { isMobile } from '../../rules/address'
import { smsCodeProof } from '../../rules/signature'
import { limitAttempts } from '../core/attempts'
import { type Call, Refusal } from '../core/endpoint'
import { content } from '../core/store'

interface SentCode {
  /** in milliseconds since 1970 */
  sentAt: number
  /** whoever got it has typed it in */
  isVerified?: boolean
}

/** The last SMS code of each number. */
const sentCodes = content<Record<string, SentCode>>('smsCodes', () => ({}))
const codeLife = 10 * 60_000

const sendings = limitAttempts(6, codeLife, '验证码发送太频繁，请10分钟后再试')
const guesses = limitAttempts(5, codeLife, '验证码错误次数过多，请10分钟后再试')

export function sendCode({ need, text, store, settings, now }: Call): void {
  const mobile = needMobile(text('mobile'))
  const proof = smsCodeProof(mobile, settings.salt, need('timestrap'))
  if (need('sign') !== proof) throw new Refusal('验证码请求有误，请稍后再试')
  sendings.check(mobile, now)
  sendings.note(mobile, now)
  sentCodes(store)[mobile] = { sentAt: now }
  console.info(`SMS to ${mobile}: ${settings.smsCode}`)
}

/** Checks a code for the number that it was sent to; a change of the account may rest on it then. */
export function verifyCode(call: Call): void {
  const mobile = needMobile(call.text('mobile'))
  guesses.check(mobile, call.now)
  const code = findCode(call, mobile)
  if (!code || call.text('mobilecode') !== call.settings.smsCode) {
    guesses.note(mobile, call.now)
    throw new Refusal('验证码错误或已过期')
  }
  guesses.forget(mobile)
  code.isVerified = true
}

/** A verified code allows one thing. */
export function useVerifiedCode(call: Call, mobile: string): void {
  if (!findCode(call, mobile)?.isVerified) throw new Refusal('请先验证手机号')
  delete sentCodes(call.store)[mobile]
}

function findCode({ store, now }: Call, mobile: string): SentCode | undefined {
  const code = sentCodes(store)[mobile]
  return code && now - code.sentAt < codeLife ? code : undefined
}

export function needMobile(mobile: string): string {
  if (!isMobile(mobile)) throw new Refusal('请输入正确的手机号码')
  return mobile
}
