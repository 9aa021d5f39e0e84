import type { LoginAnswer } from '@rules/account'
import type { Address } from '@rules/address'
import type { Values } from '@rules/signature'
import { showToast } from '@/platform/dialogs'
import { settleWish } from '@/platform/wishes'
import { askList, askService, type Options, type Reply } from '../askService'
import { rememberPage } from '../leaving'
import { changeUser, saveUser, user } from '../user'
import { who } from '../who'

/** Asks the service about the logged-in account, proved by the login token. */
export function askAccount<Data>(
  endpoint: string,
  values: Values = {},
  options?: Options,
): Promise<Reply<Data>> {
  return askService(endpoint, { ...who('username', 'auth'), ...values }, options)
}

/** The user's address book, or nothing when it was refused. */
export function askAddresses(options: Options): Promise<Address[] | undefined> {
  return askList('user/listaddress', who('username', 'auth'), { refusal: {}, ...options })
}

/** The account's number, or the empty text; nothing comes back where the service doesn't say. */
export async function askMobile(): Promise<string | undefined> {
  if (!user.value) return undefined
  const options = { refusal: false, anywhere: true } as const
  const reply = await askAccount<{ mobile?: string }>('user/userinfo', {}, options)
  return reply.ok ? (reply.data?.mobile ?? '') : undefined
}

/** Gives the account a number that a code has proved, and renews the stored user. */
export async function changeMobile(
  mobile: string,
  { values = {}, ...options }: Options & { values?: Values } = {},
): Promise<Reply<LoginAnswer>> {
  const username = user.value?.username
  const untilBack = rememberPage()
  const request = { ...values, mobile }
  const reply = await askAccount<LoginAnswer>('user/edituserinfo', request, {
    ...options,
    anywhere: true,
  })
  const isSame = user.value?.username === username
  if (reply.ok && reply.data && isSame) {
    saveUser({ ...reply.data, token: reply.data.zivud_auth })
  } else if (reply.isLost && isSame && (await askMobile()) === mobile) {
    settleWish(reply.wish)
    changeUser({ mobile })
    Object.assign(reply, { ok: true, isLost: undefined, message: '手机号绑定成功' })
  }
  await untilBack()
  if (reply.isLost) showToast('没有提交成功，请再试一次')
  return reply
}
