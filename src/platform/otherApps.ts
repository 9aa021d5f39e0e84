import { phoneValue } from './device'
import { ask } from './dialogs'

/**
 * Logins through other apps. A browser can't open those, so a question stands in for them and says
 * so; the codes always name the same trial account of this phone.
 */

/** WeChat's login code; it fails when the user refuses. */
export function authorizeWeixin(): Promise<string> {
  return authorize('微信')
}

/** Alipay's login code, for the authorisation text that the service made. */
export function loginAlipay(authInfo: string): Promise<string> {
  console.debug('Alipay gets', authInfo)
  return authorize('支付宝')
}

async function authorize(app: string): Promise<string> {
  const text = `浏览器里打不开${app}，这里用一个试用账号代替。允许青鹭鸟使用它吗？`
  const isGranted = await ask(text, { title: `${app}授权`, cancel: '拒绝', confirm: '允许' })
  if (!isGranted) throw new Error(`${app}: the user refused`)
  return phoneValue(app === '微信' ? 'weixin' : 'alipay')
}
