import { ask } from '@/platform/dialogs'
import { dial } from '@/platform/outside'
import { requestPermission } from '@/platform/permissions'
import { openPhoneSettings } from '@/platform/phoneSettings'
import { addressBelow, settings } from '@/platform/settings'
import { open } from './routes'
import { globalState } from './state'

/** Calls the customer service. Android lets the app do so only when its owner agrees. */
export async function callService(refusal = '您的权限未开，请先打开通话权限设置！'): Promise<void> {
  if (globalState.osName === 'ios' || (await requestPermission('call'))) {
    dial(settings.servicePhone)
  } else if (await ask(refusal)) {
    await openPhoneSettings('call')
  }
}

/** Opens the online chat with the customer service. */
export function chat(): void {
  void open('/pages/url/url', { urlid: addressBelow('serviceChat'), title: '在线客服' })
}
