import { compareVersions } from '@rules/version'
import { report } from '@/common/api'
import { address } from '@/common/request'
import { globalState, isDevelopment } from '@/common/state'
import * as device from '@/platform/device'
import { preLogin } from '@/platform/oneClick'
import { clearStorage } from '@/platform/storage'
import { checkForUpdate } from '@/platform/update'
import { followLink } from './deepLink'
import { advertise } from './launch'
import { pushInit } from './push'
import { loadRewardSettings } from './rewardSettings'
import { sendOwn } from './sendOwn'

/** Runs once for each start of the app. No step waits for the answer to an earlier one. */
export function start(): void {
  device.onLaunchArguments(followLink)
  device.lockPortrait()
  if (!device.hasAcceptedPrivacy()) return void device.askForPrivacy()

  void advertise()
  report('打开应用', device.appVersion)
  clearOldStorage()
  void checkForUpdate()
  void preLogin().then((isReady) => (globalState.prelogin = isReady))
  measureDevice()
  void pushInit()
  void countVisit()
  void loadRewardSettings()
}

/** Very old versions stored things that today's pages can't read. */
function clearOldStorage(): void {
  if (!isDevelopment() && compareVersions(device.appVersion, '4.4.5') < 0) clearStorage()
}

function measureDevice(): void {
  const { statusBarHeight, ...measures } = device.systemInfo()
  Object.assign(globalState, measures, { statusHei: statusBarHeight, hei: statusBarHeight + 45 })
}

/** Counts an active day, by the advertising id, or on iOS by the phone's own when that is refused. */
async function countVisit(): Promise<void> {
  const { osName } = device.systemInfo()
  const id = await device.advertisingId().catch(() => (osName === 'ios' ? device.deviceId() : ''))
  if (!id) return
  globalState.oaid = id
  await sendOwn(`${address('recorddau')}app=app&channel=${osName}&oaid=${id}`)
}
