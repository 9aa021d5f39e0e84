import { phoneValue } from './device'
import { present } from './sheets'

/**
 * Logins through other apps. A browser can't open those, so a sheet stands in for them and says so:
 * the codes name one of the trial accounts of this phone, always the same ones.
 */

/** WeChat's login code; it fails when the user refuses. */
export function authorizeWeixin(): Promise<string> {
  return authorize('微信', ['weixin', 'weixin2'])
}

/** Alipay's login code, for the authorisation text that the service made. */
export function loginAlipay(authInfo: string): Promise<string> {
  console.debug('Alipay gets', authInfo)
  return authorize('支付宝', ['alipay', 'alipay2'])
}

async function authorize(app: string, accounts: string[]): Promise<string> {
  const names = accounts.map((_, place) => `试用账号${place + 1}`)
  const chosen = await present<number>(() => import('./AccountSheet.vue'), { app, names })
  if (chosen < 0) throw new Error(`${app}: the user refused`)
  return phoneValue(accounts[chosen])
}
