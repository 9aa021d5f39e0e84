import { isMobile } from '../../rules/address'
import { smsCodeProof } from '../../rules/signature'
import { limitAttempts } from '../core/attempts'
import { type Call, Refusal } from '../core/endpoint'
import { content } from '../core/store'
import type { User } from '../ledger/users'

/** The last SMS code of each number: when it was sent, in milliseconds since 1970. */
const sentCodes = content<Record<string, { sentAt: number }>>('smsCodes', () => ({}))

/** The number that a user has proved last, by user name: what it allows is for nobody else. */
const proofs = content<Record<string, { mobile: string; at: number }>>('numberProofs', () => ({}))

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

/** Checks a code for the number that it was sent to, which it gives. */
function checkCode({ text, store, settings, now }: Call): string {
  const mobile = needMobile(text('mobile'))
  guesses.check(mobile, now)
  const code = sentCodes(store)[mobile]
  const isValid = code && now - code.sentAt < codeLife && text('mobilecode') === settings.smsCode
  if (!isValid) {
    guesses.note(mobile, now)
    throw new Refusal('验证码错误或已过期')
  }
  guesses.forget(mobile)
  return mobile
}

/** A code logs in once. */
export function useCode(call: Call): void {
  delete sentCodes(call.store)[checkCode(call)]
}

/** Lets a change of the user's account rest on a number whose code the user has typed in. */
export function proveNumber(call: Call, { username }: User): void {
  proofs(call.store)[username] = { mobile: checkCode(call), at: call.now }
}

/** A proof, like its code, allows one thing. */
export function useProof({ store, now }: Call, { username }: User, mobile: string): void {
  const proof = proofs(store)[username]
  const isValid = proof?.mobile === mobile && now - proof.at < codeLife
  if (!isValid) throw new Refusal('请先验证手机号')
  delete proofs(store)[username]
  delete sentCodes(store)[mobile]
}

export function needMobile(mobile: string): string {
  if (!isMobile(mobile)) throw new Refusal('请输入正确的手机号码')
  return mobile
}
