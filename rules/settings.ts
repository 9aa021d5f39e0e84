/**
 * Everything that differs from one operator or machine to the next. The values are read from the
 * environment when the server starts, and the page gets its part of them, so that one build serves
 * every setting.
 */
type Setting = [variable: string, value: string]

/** What only the server reads. */
const serverTable = {
  /** port of the app */
  port: ['PORT', '5180'],
  /** the address at which the server listens: this machine's own, which no other one reaches */
  listen: ['LISTEN', '127.0.0.1'],
  /** where the local service keeps its data; deleting the file starts afresh */
  dataFile: ['DATA_FILE', 'data/service.json'],
  /** the code in every SMS of the local service */
  smsCode: ['SMS_CODE', '123456'],
  /** how fast the orders of the local service move on */
  orderStepSeconds: ['ORDER_STEP_SECONDS', '60'],
} satisfies Record<string, Setting>

/** What the page reads too. An address without a host belongs to the server itself. */
const pageTable = {
  /** address of the operator's service; when empty, the local service answers */
  apiBase: ['API_BASE', ''],
  /** which of that service's environments is meant */
  environment: ['ENVIRONMENT', 'test'],
  /** the API base at which the data of very old app versions is kept */
  developmentApiBase: ['DEV_API_BASE', ''],
  /** application key */
  appKey: ['APP_KEY', '5f1c8e02a7d94b36'],
  /** its signing secret */
  appSecret: ['APP_SECRET', 'q7Lk2Vd9Xs'],
  /** application key of the second channel */
  secondKey: ['SECOND_KEY', 'b83d60f4127ce95a'],
  /** its signing secret */
  secondSecret: ['SECOND_SECRET', 'Hn4tR8wZ1c'],
  /** application key of the third channel */
  thirdKey: ['THIRD_KEY', '2ae7910bd65f48c3'],
  /** its signing secret */
  thirdSecret: ['THIRD_SECRET', 'y5Gm0Jb3Pe'],
  /** salt of the proofs in some requests */
  salt: ['SALT', 'lu!niao#26x'],
  /** address of the agreements, rules and forms */
  h5Base: ['H5_BASE', '/web'],
  /** address of the operator's older pages, below /mobile; when empty, the host of its service */
  siteBase: ['SITE_BASE', ''],
  /** address of the pictures that the operator manages */
  pictureBase: ['PICTURE_BASE', '/pictures'],
  /** the app's page in an app store, which shares point to */
  downloadPage: ['DOWNLOAD_PAGE', '/'],
  /** the app's name in the app stores of Android */
  packageName: ['PACKAGE_NAME', 'cn.qingluniao.app'],
  /** the app's number in the App Store */
  storeId: ['STORE_ID', '1400000000'],
  /** the number of the customer service */
  servicePhone: ['SERVICE_PHONE', '400-000-0000'],
  /** address of the online chat with the customer service */
  serviceChat: ['SERVICE_CHAT', '/web/chat'],
  /** the application key under which appliances are handed in */
  applianceKey: ['APPLIANCE_KEY', '5d3b8e07f2a6c941'],
  /** the secret that signs their requests */
  applianceSecret: ['APPLIANCE_SECRET', 'q7Lm2xTd8V'],
  /** marks pickups that were booked in the WeChat mini-program */
  wxSourceKey: ['WX_SOURCE_KEY', '91c4e7b25d08fa36'],
  /** marks those booked in the Alipay mini-program */
  aliSourceKey: ['ALI_SOURCE_KEY', 'd27f0a964eb5c183'],
  /** marks those booked in the courier's mini-program */
  sfwxSourceKey: ['SFWX_SOURCE_KEY', '6ab80d3f7c92e415'],
  /** marks those booked in the courier's own app */
  sfappSourceKey: ['SFAPP_SOURCE_KEY', 'f35e9c1872d640ab'],
  /** marks those booked through a partner whose courier stays unnamed */
  noCourierKey: ['NO_COURIER_KEY', '08d6b1f4a37e925c'],
  /** marks those booked through a partner whose pickups the app must not change */
  noModifyKey: ['NO_MODIFY_KEY', 'c7502e8ad94f1b63'],
  /** the address that opens the Alipay app */
  alipayLink: ['ALIPAY_LINK', 'alipays://platformapi/startapp'],
  /** id of Ant Forest inside Alipay */
  antForestApp: ['ANT_FOREST_APP', '60000002'],
  /** id of the mini-program inside Alipay in which drop-off stations are used */
  stationApp: ['STATION_APP', '2021004156382907'],
  /** id of the mini-program inside Alipay in which people water a tree for a good cause */
  wateringApp: ['WATERING_APP', '60000118'],
  /** id of the activity there */
  wateringActivity: ['WATERING_ACTIVITY', '2026120'],
  /** merchants of the mall that are called partners in place of their names */
  partnerShops: ['PARTNER_SHOPS', '绿野日用,暖冬服饰'],
  /** id of the mini-program that shared cards open */
  miniProgram: ['MINI_PROGRAM', 'gh_8c51e0a7f3d2'],
  /** the topic of the operator's own posts in the community */
  officialTopic: ['OFFICIAL_TOPIC', '286'],
  /** the user name that these posts are written under */
  officialAccount: ['OFFICIAL_ACCOUNT', '6e0b94d1f7a3825c'],
  /** the phone that the browser stands for: `android` or `ios` */
  phoneSystem: ['PHONE_SYSTEM', 'android'],
  /** its model, where the browser names none */
  phoneModel: ['PHONE_MODEL', 'Mate 60 Pro'],
  /** its latitude and longitude, where the browser knows none */
  phonePosition: ['PHONE_POSITION', '31.1946,121.4366'],
  /** address of the map, with {z}, {x} and {y}; when empty, the local service draws a town */
  mapTiles: ['MAP_TILES', ''],
  /** the phone's own number; given one, the carrier's one-click login is offered */
  phoneNumber: ['PHONE_NUMBER', ''],
  /** the apps to share with that are installed on the phone; `none` for a phone without them */
  phoneApps: ['PHONE_APPS', 'weixin,sinaweibo'],
  /** `no` asks for the privacy agreement at the first start, as on a new phone */
  privacyAccepted: ['PRIVACY_ACCEPTED', 'yes'],
} satisfies Record<string, Setting>

export const settingsTable = { ...serverTable, ...pageTable }

export type Settings = { [name in keyof typeof settingsTable]: string }
export type PageSettings = { [name in keyof typeof pageTable]: string }

/**
 * The settings of this start: the environment's where it has them, else the table's, also for an empty
 * one. Paths follow right behind a base, so that loses a slash at its end.
 */
export function readSettings(environment: Record<string, string | undefined>): Settings {
  const names = Object.keys(settingsTable) as (keyof Settings)[]
  const settings = Object.fromEntries(
    names.map((name) => {
      const [variable, value] = settingsTable[name]
      const given = environment[variable] || value
      return [name, name.endsWith('Base') ? given.replace(/\/+$/, '') : given]
    }),
  ) as Settings
  if (!settings.siteBase && URL.canParse(settings.apiBase)) {
    settings.siteBase = new URL(settings.apiBase).origin
  }
  const seconds = Number(settings.orderStepSeconds)
  // much more would lead beyond the last date that there is
  if (!(seconds >= 0 && seconds <= 1e9)) {
    throw new Error(
      `ORDER_STEP_SECONDS=${settings.orderStepSeconds} is no number of seconds, such as 60 or 0.5`,
    )
  }
  return settings
}

export function pageSettings(settings: Settings): PageSettings {
  const names = Object.keys(pageTable) as (keyof PageSettings)[]
  return Object.fromEntries(names.map((name) => [name, settings[name]])) as PageSettings
}
