import { questionProof } from '@rules/signature'
import { ask } from '@/platform/dialogs'
import { dial } from '@/platform/outside'
import { requestPermission } from '@/platform/permissions'
import { openPhoneSettings } from '@/platform/phoneSettings'
import { addressBelow, settings } from '@/platform/settings'
import { askService, type Options, type Reply } from '../askService'
import { open } from '../routes'
import { globalState } from '../state'
import { user } from '../user'

/** Calls the customer service. Android lets the app do so only when its owner agrees. */
export async function callService(refusal = '您的权限未开，请先打开通话权限设置！'): Promise<void> {
  if (globalState.osName === 'ios' || (await requestPermission('call'))) {
    dial(settings.servicePhone)
  } else if (await ask(refusal)) {
    await openPhoneSettings()
  }
}

/** Opens the online chat with the customer service. */
export function chat(): void {
  void open('/pages/url/url', { urlid: addressBelow('serviceChat'), title: '在线客服' })
}

/** Sends or reads the user's own questions, with the proof that stands in place of a signature. */
export function askCustomerService<Data>(
  endpoint: 'ask/list' | 'ask/add' | 'ask/detailed',
  values: Record<string, string | number>,
  options: Options,
): Promise<Reply<Data>> {
  const timestamp = Math.floor(Date.now() / 1000)
  const sign = questionProof(settings.salt, timestamp, endpoint.slice('ask/'.length))
  const username = user.value?.username ?? ''
  return askService(endpoint, { username, ...values, timestamp, sign }, options)
}
