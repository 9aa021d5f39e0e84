import { copyText } from './clipboard'
import { isIPhone } from './device'
import { showToast, tell } from './dialogs'
import { settings } from './settings'

/**
 * Only a phone has other apps to open. A computer, also one that plays a phone, would ask its user
 * for one, and the page takes no taps until that is answered.
 */
const isPhone =
  isIPhone || (/Android/.test(navigator.userAgent) && !/x86|Win|Mac/.test(navigator.platform))

/** Hands a number to the phone's dialler; a computer copies it. */
export function dial(number: string): void {
  if (isPhone) return openOutside(`tel:${number}`)
  void copyText(number).then(
    () => showToast(`号码 ${number} 已复制`),
    () => showToast(`请拨打 ${number}`),
  )
}

/** Opens the app's page in the phone's app store; without a store nothing happens. */
export function openStore(): void {
  const { packageName, storeId } = settings
  if (!isPhone) void tell('电脑上没有应用商店，请在手机的应用商店里搜索“青鹭鸟”')
  else if (isIPhone) openOutside(`itms-apps://itunes.apple.com/app/id${storeId}`)
  else openOutside(`market://details?id=${packageName}`)
}

/** Opens Ant Forest in the Alipay app. */
export function openAntForest(): void {
  openInAlipay(`appId=${settings.antForestApp}`, '请在手机上打开支付宝，搜索“蚂蚁森林”查看能量')
}

/** Opens the drop-off stations in the Alipay app. */
export function openStations(): void {
  const target = `appId=${settings.stationApp}&page=pages/store/store`
  openInAlipay(target, '请在手机上打开支付宝，搜索“青鹭鸟”使用驿站')
}

/** Opens the app's own mini-program in Alipay, where it can be put among the favourites. */
export function openMiniProgram(): void {
  const target = `appId=${settings.stationApp}&page=pages/index/index`
  openInAlipay(target, '请在手机上打开支付宝，搜索“青鹭鸟”收藏小程序')
}

/** Opens the tree in Alipay that people water for a good cause. */
export function openWatering(): void {
  const page = `pages/water/water?activityId=${settings.wateringActivity}&chInfo=online`
  const target = `appId=${settings.wateringApp}&page=${encodeURIComponent(page)}`
  openInAlipay(target, '请在手机上打开支付宝，去给小树浇水')
}

/** Opens an address that came as data outside of the app: a web page, or something in Alipay. */
export function openElsewhere(address: string): void {
  if (/^https?:\/\//i.test(address)) window.open(address, '_blank', 'noopener')
  else if (!/^alipays?:/i.test(address)) console.debug('not opened', address)
  else if (isPhone) openOutside(address)
  else void tell('请在手机上打开支付宝查看')
}

/** Where Alipay doesn't come to the front, the user is told. */
function openInAlipay(target: string, advice: string): void {
  const explain = () => void tell(advice)
  if (!isPhone) return explain()
  openOutside(`${settings.alipayLink}?${target}`)
  setTimeout(() => document.hidden || explain(), 1500)
}

/**
 * A frame takes the address, so that the app stays where it is when nothing can open it. An iPhone opens
 * nothing from a frame, and lets the app stay by itself.
 */
function openOutside(address: string): void {
  if (isIPhone) return void (location.href = address)
  const frame = document.createElement('iframe')
  frame.hidden = true
  frame.src = address
  document.body.append(frame)
  setTimeout(() => frame.remove(), 1000)
}
