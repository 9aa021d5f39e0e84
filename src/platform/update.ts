import { compareVersions } from '@rules/version'
import { appVersion } from './device'
import { ask } from './dialogs'

/** Offers the newest version of the app when it has been open since an older one. */
export async function checkForUpdate(): Promise<void> {
  const newest = await fetch('/version').then(
    (answer) => answer.text(),
    () => appVersion,
  )
  if (compareVersions(newest, appVersion) <= 0) return
  if (await ask(`新版本 ${newest} 已经准备好，现在更新吗？`)) location.reload()
}
