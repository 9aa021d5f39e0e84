import { computed, ref } from 'vue'
import { askAccount } from '@/common/account'
import { callService } from '@/common/customerService'
import { logOut } from '@/common/logOut'
import { asUser, my, open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { askUserInfo } from '@/common/userInfo'
import * as appCache from '@/platform/cache'
import { ask, showToast } from '@/platform/dialogs'
import { onShow, usePage } from '@/platform/page'

export function useSetting() {
  const { query } = usePage()
  if (query.channelId) globalState.channel = query.channelId

  const { once } = useBusy()
  /** whether pickups earn Ant Forest energy, as the service said last */
  const energy = ref(false)
  const hasEnergy = computed(() => Boolean(user.value) && energy.value)
  const log = computed(() => (user.value ? '退出登录' : '请登录'))

  const cache = ref('读取中……')
  getCache()

  let newest = 0
  onShow(memberInfo)

  async function memberInfo(): Promise<void> {
    const turn = ++newest
    const info = await askUserInfo({ merchant_id: 1, app: globalState.app, version: 2 })
    if (info && turn === newest) energy.value = Number(info.app_energy_status) === 1
  }

  /** The switch: on leads to the authorisation, off needs a confirmation. */
  async function antForest(): Promise<void> {
    if (hasEnergy.value) await closeAntForest()
    else await open('/pages/antForest/antForest')
  }

  async function closeAntForest(): Promise<void> {
    const isSure = await ask(
      '一旦关闭，若有在进行中的订单也将无法发放蚂蚁森林能量哦，是否确认关闭？',
    )
    if (isSure) {
      const reply = await askAccount('cancel_app_energy_status')
      if (reply.ok) showToast(reply.message ?? '')
    }
    await memberInfo()
  }

  function getCache(): void {
    cache.value = writeSize(appCache.cacheSize())
  }

  async function clearCache(): Promise<void> {
    if (!(await ask('确定清除缓存吗?')) || !(await appCache.clearCache())) return
    showToast('清除成功')
    getCache()
  }

  async function logout(): Promise<void> {
    if (!(await ask('您确定要退出登录吗？'))) return
    logOut()
    setTimeout(my, 300)
  }

  return {
    hasEnergy,
    log,
    cache,
    antForest: () => asUser(once(antForest)),
    call: once(() => callService()),
    clearCache: once(clearCache),
    /** logs out, or a guest in */
    logout: () => asUser(once(logout)),
  }
}

/** A size in bytes as people read it, cut to two decimals. */
export function writeSize(bytes: number): string {
  const cut = (size: number) => Math.floor(size * 100) / 100
  if (bytes <= 0) return '已清空'
  if (bytes < 1024) return `${bytes}B`
  if (bytes < 1024 ** 2) return `${cut(bytes / 1024)}KB`
  return `${cut(bytes / 1024 ** 2)}M`
}
