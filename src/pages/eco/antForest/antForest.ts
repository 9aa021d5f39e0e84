/*
 * Binds the user's Alipay account and takes over the new account id. `alilogin` runs
 * authorization, binding and the reading of the user's data in that order, and each step starts
 * only if the one before succeeded. `once` wraps the whole chain, so `isBusy` covers all of it.
 */
import { askService, readPart, sayLost } from '@/common/askService'
import { askAccount } from '@/common/account/account'
import { authorizeAlipay } from '@/common/account/loginWays'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { changeUser } from '@/common/user'
import type { UserInfo } from '@/common/account/userInfo'
import { who } from '@/common/who'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'

export function useAntForest() {
  const { isShown } = usePage()
  const { isBusy, once } = useBusy()

  /** Lets pickups earn energy for the user's Alipay account. */
  async function alilogin(): Promise<void> {
    const authcode = await authorizeAlipay()
    if (authcode && (await alibind(authcode))) await memberInfo()
  }

  async function alibind(authcode: string): Promise<boolean> {
    const { channel, osName: device } = globalState
    const request = { ...who('username'), authcode, channel, device, bind_energy: 1 }
    const options = { anywhere: true, refusal: { confirm: '确定' } }
    const reply = await askService('aliapp/bind', request, options)
    sayLost(reply)
    return reply.ok
  }

  async function memberInfo(): Promise<void> {
    const values = { ...who('appkey'), merchant_id: 1, app: globalState.app, version: 2 }
    const options = { anywhere: true, refusal: false } as const
    const reply = await askAccount<UserInfo>('user/userinfo', values, options)
    sayLost(reply)
    const info = readPart(reply)
    // The binding has been made by now; without the data only the stored id and the page stay as
    // they were.
    if (!info) return
    changeUser({ alipayid: info.alipayid })
    // The page closes only if it is still the one shown, as the user may have left during the
    // requests.
    if (isShown.value) await back()
  }

  return { isBusy, alilogin: once(alilogin) }
}
