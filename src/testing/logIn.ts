import type { LoginAnswer } from '@rules/account'
import { type Parameters, post } from '@/common/request'
import { saveUser } from '@/common/user'

/** Logs in as the account that a first start brings, with all its content. */
export function logIn(): Promise<void> {
  return send({ php: 'member', action: 'login', username: 'luniao', password: 'luniao123' })
}

/** Logs in as the owner of a WeChat account; a new one makes a new user with nothing. */
export function logInByWeixin(code: string): Promise<void> {
  return send({ php: 'webln', action: 'bind', code })
}

async function send(request: Parameters): Promise<void> {
  saveUser((await post<LoginAnswer>(request)).data.data!)
}
