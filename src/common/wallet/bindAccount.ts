import type { LoginAnswer } from '@rules/account'
import type { Values } from '@rules/signature'
import { authorizeAlipay, noteNewUser } from '@/common/account/loginWays'
import { askService, type Reply } from '@/common/askService'
import { post } from '@/common/request'
import { globalState } from '@/common/state'
import { saveUser, user } from '@/common/user'
import { who } from '@/common/who'
import { ask } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { authorizeWeixin } from '@/platform/otherApps'

/** How a binding went: whether money can be paid out to the account now, and what the service says. */
interface Binding {
  isBound: boolean
  message?: string
  isLost?: true
}

/** Binds the Alipay account that gets the user's money. */
export async function bindAlipayAccount(device: Values = {}): Promise<Binding> {
  const authcode = await authorizeAlipay()
  if (!authcode) return { isBound: false }
  const request = { authcode, channel: globalState.channel, ...device, ...who('username', 'auth') }
  return keep(await askService<LoginAnswer>('aliapp/bind', request))
}

/** The same for WeChat. */
export async function bindWeixinAccount(): Promise<Binding> {
  const code = await authorizeWeixin().catch(() => '')
  if (!code) return { isBound: false }
  const { channel, osName: device } = globalState
  const request = {
    params: '{}',
    channel,
    device,
    ...who('username', 'auth'),
    extra: `code=${code}`,
  }
  return keep(await askService<LoginAnswer>('webln/bind', request, { send: post }))
}

/**
 * Renews the user's record, where the answer tells of it. Where it names somebody else, nothing was
 * bound, and the user is asked.
 */
async function keep({ ok, data, message, isLost }: Reply<LoginAnswer>): Promise<Binding> {
  if (!ok) return { isBound: false, isLost }
  if (!data?.username) return { isBound: true, message }
  const isOther = data.username !== user.value?.username
  if (isOther) {
    const text = `这个账户已经属于“${data.passport}”，要切换到那个账号吗？`
    const words = { title: '提示', cancel: '不切换', confirm: '切换账号' }
    if (!(await ask(text, words))) return { isBound: false }
  }
  if (isOther) noteNewUser(data, 'app')
  saveUser({ ...data, token: data.zivud_auth })
  emit('freshen', { mes: true })
  return { isBound: true, message }
}
