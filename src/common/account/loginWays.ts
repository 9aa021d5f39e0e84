import type { LoginAnswer } from '@rules/account'
import { isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { authorizeWeixin, loginAlipay } from '@/platform/otherApps'
import { removeStorage, setStorage } from '@/platform/storage'
import { askPart, type Options } from '../askService'
import { post } from '../request'
import { globalState } from '../state'
import { signed } from '../who'

/** Asks the service for a login; a refusal has been shown when nothing comes back. */
export async function askLogin(
  endpoint: string,
  values: Values,
  options: Options = {},
): Promise<LoginAnswer | undefined> {
  return askPart(endpoint, values, { loading: '登录中', refusal: {}, anywhere: true, ...options })
}

export async function loginByWeixin(): Promise<LoginAnswer | undefined> {
  const code = await authorizeWeixin().catch(() => '')
  if (!code) return undefined
  const { channel, osName: device } = globalState
  const login = { params: '{}', channel, device }
  const answer = await askLogin('webln/bind', { ...login, extra: `code=${code}` }, { send: post })
  return answer && greet(answer)
}

export async function loginByAlipay(): Promise<LoginAnswer | undefined> {
  const authcode = await authorizeAlipay()
  if (!authcode) return undefined
  const { channel, osName: device } = globalState
  const answer = await askLogin('aliapp/bind', { authcode, channel, device })
  return answer && greet(answer)
}

/** Alipay's code for its user, for the authorisation that the service asks for; else the empty text. */
export async function authorizeAlipay(): Promise<string> {
  const authorization = await askPart<{ data?: string }>('aliapp/getauthinfostr', signed(), {
    refusal: {},
  })
  return authorization?.data ? loginAlipay(authorization.data).catch(() => '') : ''
}

/**
 * Whether a new user may still enter the code of whoever invited them is kept under `is_new`. The
 * token of these logins comes in a field of its own, whatever `token` holds.
 */
export function greet(answer: LoginAnswer): LoginAnswer {
  if (isCode(answer.is_new, 1)) setStorage('is_new', 1)
  else removeStorage('is_new')
  return { ...answer, token: answer.zivud_auth }
}
