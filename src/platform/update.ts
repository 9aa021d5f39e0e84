import { compareVersions } from '@rules/version'
import { appVersion } from './device'
import { ask, showToast } from './dialogs'
import { reload } from './reload'
import { timeLimit } from './request'

/**
 * Offers the newest version of the app when it has been open since an older one, and gives its
 * number; none without a connection.
 */
export async function checkForUpdate(): Promise<string | undefined> {
  const newest = await fetch('/version', { signal: timeLimit() })
    .then((answer) => answer.text())
    .catch(() => undefined)
  if (newest && compareVersions(newest, appVersion) > 0) {
    if (await ask(`新版本 ${newest} 已经准备好，现在更新吗？`)) await reload()
  }
  return newest
}

/** The same for a user who asked, and who hears also that there is nothing newer. */
export async function checkUpdate(): Promise<void> {
  const newest = await checkForUpdate()
  if (newest === appVersion) showToast('已经是最新版本')
  else if (!newest) showToast('没有连上服务，请稍后再试')
}
