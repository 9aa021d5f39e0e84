import { toJson } from '@/common/converter'
import { address } from '@/common/request'
import { trans } from '@/common/routes'
import { user } from '@/common/user'
import { systemInfo } from '@/platform/device'
import { leadAway } from '@/platform/pages'
import { notify, onPush, pushClientId, type PushMessage } from '@/platform/push'
import { sendOwn } from './sendOwn'

/** Lets the operator's messages reach this phone, and move its user. */
export async function pushInit(): Promise<void> {
  const client = await pushClientId()
  if (!client) return void setTimeout(pushInit, 3000)
  void pushBack(client)
  onPush({ receive: pushReceive, click: pushClick })
}

/** Tells the service which phone is this user's. */
async function pushBack(client: string): Promise<void> {
  if (!user.value) return console.debug('绑定极光rid失败，请检查是否登录！')
  const type = isApple() ? 'iOS' : 'Android'
  const { username } = user.value
  await sendOwn(
    `${address('pushback')}action=unibind&username=${username}&type=${type}&cid=${client}`,
  )
}

/** A message carries a navigation command, as an object or as pairs. */
function pushClick({ payload }: PushMessage): void {
  const command = typeof payload === 'string' ? toJson(payload) : payload
  const { fun, path } = (command ?? {}) as Command
  if (fun) leadAway(() => trans(fun, path))
}

interface Command {
  fun?: string
  path?: string
}

function pushReceive(message: PushMessage): void {
  if (message.aps) return
  if (isApple()) void notify(message)
  else pushClick(message)
}

const isApple = () => systemInfo().osName === 'ios'
