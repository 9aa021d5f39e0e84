import { reactive } from 'vue'
import type { RegionalPrices } from '@rules/rewards'
import type { ConditionAnswer } from './trade/useConditions'
import { rewardSettings, weightSettings } from '@rules/rewardSettings'
import { settings } from '@/platform/settings'

/**
 * What every page may read, and a few write; it lasts as long as the app runs. It is reactive:
 * read it where it is shown instead of copying it.
 */
export const globalState = reactive({
  /** the base of every address of the service */
  config: settings.apiBase,
  /** the service's environment, sent along with every request */
  env: settings.environment,
  appkey: settings.appKey,
  secret: settings.appSecret,
  app: 'self',
  /** names the app's settings to the service's notice endpoint */
  code: 'appsetting',
  /** where the user came from: sent by most pages … */
  channelId: 'self',
  /** … and by the login and account pages */
  channel: 'self',
  /** user name of whoever invited this user */
  inviter: '',

  /** heights of the header and of the phone's status bar in pixels; the first includes the second */
  hei: 45,
  statusHei: 0,
  deviceType: '',
  screenWidth: 0,
  screenHeight: 0,
  /** known from the first: without the privacy agreement the start measures nothing */
  osName: settings.phoneSystem,
  /** the phone's advertising identifier */
  oaid: '',
  /** whether the carrier's one-click login is ready */
  prelogin: false,

  /** what a pickup earns */
  integral: { ...rewardSettings },
  /** whether coins count double right now */
  Bubble: false,
  /** other than 0: the app is drawn in grey */
  filterflag: 0,
  /** what a red packet may hold, by the pickup's weight in kilograms */
  weight_setting: weightSettings,
  /** a decoration for goods cards */
  decData: '' as unknown,

  /** reward prices of the region that a booking page checked last */
  qyPrice: {} as RegionalPrices,
  /** 1 once the first-order offer has popped up */
  price_pop: 0,
  /** answers on their way from the questions about a phone to its quote */
  phonekey: [] as (ConditionAnswer | undefined)[],
  /** which list the records tab shows (0 pickups, 1 mall orders), and which part of either */
  jilutype: 0,
  jilushow: 0,
  ordershow: 0,
  /** whether the medal dialog of that campaign may still pop up */
  isModelShowPearl: true,
  isModelShowCrowd: true,
  isModelShowBook: true,
})

/** Whether the app talks to the service on which new things are tried. */
export function isDevelopment(): boolean {
  const { developmentApiBase } = settings
  return Boolean(developmentApiBase) && globalState.config === developmentApiBase
}
