import type { LoginAnswer } from '@rules/account'
import type { Values } from '@rules/signature'
import { post } from '@/common/request'
import { saveUser } from '@/common/user'

/** Logs in as the account that a first start brings, with all its content. */
export function logIn(): Promise<void> {
  return send('member/login', { username: 'luniao', password: 'luniao123' })
}

/** Logs in as the owner of a WeChat account; a new one makes a new user with nothing. */
export function logInByWeixin(code: string): Promise<void> {
  return send('webln/bind', { code })
}

async function send(endpoint: string, values: Values): Promise<void> {
  const [php, action] = endpoint.split('/')
  saveUser((await post<LoginAnswer>({ php, action, ...values })).data.data!)
}
