import type { LoginAnswer } from '@rules/account'
import { post } from '@/common/request'
import { saveUser } from '@/common/user'

/** Logs in as the account that a first start brings, with all its content. */
export async function logIn(): Promise<void> {
  const request = { php: 'member', action: 'login', username: 'luniao', password: 'luniao123' }
  saveUser((await post<LoginAnswer>(request)).data.data!)
}
