import { copyText } from './clipboard'
import { showToast, tell } from './dialogs'
import { settings } from './settings'

/** Hands a number to the phone's dialler. A computer may have none, so there it is copied as well. */
export function dial(number: string): void {
  openOutside(`tel:${number}`)
  if (matchMedia('(hover: none)').matches) return
  void copyText(number).then(() => showToast(`号码 ${number} 已复制`))
}

/** Opens the app's page in the phone's app store; without a store nothing happens. */
export function openStore(): void {
  const { phoneSystem, packageName, storeId } = settings
  if (phoneSystem === 'ios') openOutside(`itms-apps://itunes.apple.com/app/id${storeId}`)
  else openOutside(`market://details?id=${packageName}`)
}

/** Opens Ant Forest in the Alipay app. Where that doesn't come to the front, the user is told. */
export function openAntForest(): void {
  const { alipayLink, antForestApp } = settings
  openOutside(`${alipayLink}?appId=${antForestApp}`)
  setTimeout(() => {
    if (!document.hidden) void tell('请在手机上打开支付宝，搜索“蚂蚁森林”查看能量')
  }, 1500)
}

/** A frame takes the address, so that the app stays where it is when nothing can open it. */
function openOutside(address: string): void {
  const frame = document.createElement('iframe')
  frame.hidden = true
  frame.src = address
  document.body.append(frame)
  setTimeout(() => frame.remove(), 1000)
}
