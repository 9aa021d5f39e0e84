import type { LoginAnswer } from '@rules/account'
import { isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { authorizeWeixin, loginAlipay } from '@/platform/otherApps'
import { removeStorage, setStorage } from '@/platform/storage'
import { askPart, askService, type Options, readPart, sayLost } from '../askService'
import { post } from '../request'
import { globalState } from '../state'
import { signed } from '../who'

/** Asks the service for a login; the user knows why when nothing comes back. */
export async function askLogin(
  endpoint: string,
  values: Values,
  options: Options = {},
): Promise<LoginAnswer | undefined> {
  const asking = { loading: '登录中', anywhere: true, ...options }
  const reply = await askService<LoginAnswer>(endpoint, values, asking)
  sayLost(reply)
  return readPart(reply)
}

export async function loginByWeixin(): Promise<LoginAnswer | undefined> {
  const code = await authorizeWeixin().catch(() => '')
  if (!code) return undefined
  const { channel, osName: device } = globalState
  const login = { params: '{}', channel, device }
  const answer = await askLogin('webln/bind', { ...login, extra: `code=${code}` }, { send: post })
  return answer && enter(answer)
}

export async function loginByAlipay(): Promise<LoginAnswer | undefined> {
  const authcode = await authorizeAlipay()
  if (!authcode) return undefined
  const { channel, osName: device } = globalState
  const answer = await askLogin('aliapp/bind', { authcode, channel, device })
  return answer && enter(answer)
}

/** Alipay's code for its user, for the authorisation that the service asks for; else the empty text. */
export async function authorizeAlipay(): Promise<string> {
  const authorization = await askPart<{ data?: string }>('aliapp/getauthinfostr', signed(), {
    refusal: {},
  })
  return authorization?.data ? loginAlipay(authorization.data).catch(() => '') : ''
}

/** The token of these logins comes in a field of its own, whatever `token` holds. */
function enter(answer: LoginAnswer): LoginAnswer {
  noteNewUser(answer, 'app')
  return { ...answer, token: answer.zivud_auth }
}

/**
 * Keeps under `is_new` that a new user may still enter the code of whoever invited them. After a
 * login by what was typed, nobody may who has entered one; one by another app also tells who isn't
 * new any more.
 */
export function noteNewUser(answer: LoginAnswer, way: 'carrier' | 'typed' | 'app'): void {
  const isNew = isCode(answer.is_new, 1)
  const hasEntered = way === 'typed' && isCode(answer.invite_code_status, 1)
  if (isNew && !hasEntered) setStorage('is_new', 1)
  if (!isNew && way === 'app') removeStorage('is_new')
}
