import { shallowRef, watch } from 'vue'
import { ask } from './dialogs'
import { randomText } from './random'
import { settings } from './settings'
import { getStorage, phonePrefix, setStorage } from './storage'

declare const __APP_VERSION__: string
export const appVersion = __APP_VERSION__

/**
 * Whether the app was opened as from the phone's home screen. A reload, or an address that names a
 * page, goes on where somebody was.
 */
export const isLaunch = !location.hash

/** Whether this is an iPhone, whatever the settings let a computer stand for. */
export const isIPhone = navigator.platform === 'iPhone'

/** The browser stands for a phone whose owner has granted what apps ask for; settings say otherwise. */
export function systemInfo() {
  const insets = getComputedStyle(document.documentElement).getPropertyValue('--safe-top')
  return {
    statusBarHeight: Number.parseFloat(insets) || 0,
    deviceType: 'phone',
    screenWidth: document.body.clientWidth,
    screenHeight: document.body.clientHeight,
    osName: settings.phoneSystem,
  }
}

/** The first number of Android's version; none on other systems. */
export function androidVersion(): number | undefined {
  const [, version] = /Android (\d+)/.exec(navigator.userAgent) ?? []
  return version ? Number(version) : undefined
}

/** The phone's model, as far as the browser tells; the settings name one for a computer. */
export async function phoneModel(): Promise<string> {
  const { userAgentData: agent } = navigator as Navigator & {
    userAgentData?: { getHighEntropyValues: (names: string[]) => Promise<{ model?: string }> }
  }
  const found = await agent?.getHighEntropyValues(['model']).catch(() => undefined)
  return found?.model || settings.phoneModel
}

/** An id that belongs to the phone: it is made once, and no app can change it. */
export function phoneValue(name: string): string {
  const key = phonePrefix + name
  const value = getStorage<string>(key) ?? randomText()
  setStorage(key, value)
  return value
}

/** The phone's id for advertisers, which iOS gives to nobody. */
export async function advertisingId(): Promise<string> {
  if (settings.phoneSystem === 'ios') throw new Error('not granted')
  return phoneValue('advertisingId')
}

export function deviceId(): string {
  return phoneValue('deviceId')
}

/** Only a phone can be locked, and only some browsers do it. */
export function lockPortrait(): void {
  const orientation = screen.orientation as { lock?: (way: string) => Promise<void> } | undefined
  orientation?.lock?.('portrait-primary').catch(() => {})
}

const privacyKey = `${phonePrefix}privacy`

/** Android asks for the privacy agreement before an app may do anything. */
export function hasAcceptedPrivacy(): boolean {
  const isAsked = settings.phoneSystem === 'android' && settings.privacyAccepted === 'no'
  return !isAsked || getStorage(privacyKey) === 'accepted'
}

export async function askForPrivacy(): Promise<void> {
  const text = '请阅读并同意《青鹭鸟隐私政策》。我们只为上门回收服务使用您的地址和手机号。'
  const isAccepted = await ask(text, { title: '隐私保护提示', cancel: '暂不', confirm: '同意' })
  if (isAccepted) setStorage(privacyKey, 'accepted')
}

/** Whether the app is on screen, and not another app. */
export const isInForeground = shallowRef(true)
addEventListener('visibilitychange', () => {
  isInForeground.value = document.visibilityState === 'visible'
})

/**
 * Hands on the link that the app was opened with, once the current work is done, and any that brings
 * it back to the foreground. Each is taken at once, before anything adds an entry to the history.
 */
export function onLaunchArguments(follow: (link: string) => void): void {
  const take = () => {
    const link = takeLaunchArguments()
    if (link) setTimeout(() => follow(link))
  }
  take()
  watch(isInForeground, (isThere) => isThere && take())
}

/** The link stands in the address as "?link=…"; reading it clears it. */
function takeLaunchArguments(): string {
  const address = new URL(location.href)
  const link = address.searchParams.get('link') ?? ''
  if (link) {
    address.searchParams.delete('link')
    history.replaceState(history.state, '', address)
  }
  return link
}
