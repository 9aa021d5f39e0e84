import { askService } from '@/common/askService'
import { authorizeAlipay } from '@/common/account/loginWays'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { changeUser } from '@/common/user'
import { askUserInfo } from '@/common/account/userInfo'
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
    return (
      await askService('aliapp/bind', request, { anywhere: true, refusal: { confirm: '确定' } })
    ).ok
  }

  async function memberInfo(): Promise<void> {
    const values = { merchant_id: 1, app: globalState.app, version: 2 }
    const info = await askUserInfo(values, { anywhere: true, refusal: false })
    if (!info) return
    changeUser({ alipayid: info.alipayid })
    if (isShown.value) await back()
  }

  return { isBusy, alilogin: once(alilogin) }
}
