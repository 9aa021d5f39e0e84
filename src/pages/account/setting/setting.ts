/*
 * Holds the settings page's state and actions. The cache size is read during setup and again after
 * a successful clearing. Clearing and logging out ask first, and a refusal ends them before
 * anything changes. Switching `antForest` and logging out also pass through `asUser`, outside the
 * `once` wrapper.
 */
import { computed, ref } from 'vue'
import { callService } from '@/common/help/customerService'
import { logOut } from '@/common/account/logOut'
import { asUser, my } from '@/common/routes'
import { useAntForest } from '@/common/pickup/useAntForest'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import * as appCache from '@/platform/cache'
import { ask, showToast } from '@/platform/dialogs'

export function useSetting() {
  const { once } = useBusy()
  const { checked: hasEnergy, antForest } = useAntForest()
  const log = computed(() => (user.value ? '退出登录' : '请登录'))

  const cache = ref('读取中……')
  getCache()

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
  // Cuts instead of rounding, so a size never reads as more than it is: 1048575 bytes are 1023.999
  // KB and give 1023.99KB, where rounding would give 1024KB.
  const cut = (size: number) => Math.floor(size * 100) / 100
  if (bytes <= 0) return '已清空'
  if (bytes < 1024) return `${bytes}B`
  if (bytes < 1024 ** 2) return `${cut(bytes / 1024)}KB`
  return `${cut(bytes / 1024 ** 2)}M`
}
