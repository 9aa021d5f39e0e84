/**
 * Everything that differs from one operator or machine to the next. The values are read from the
 * environment when the server starts, and the page gets its part of them, so that one build serves
 * every setting.
 */
interface Setting {
  variable: string
  value: string
  about: string
}

/** What only the server reads. */
const serverTable = {
  port: { variable: 'PORT', value: '5180', about: 'port of the app' },
  dataFile: {
    variable: 'DATA_FILE',
    value: 'data/service.json',
    about: 'where the local service keeps its data; deleting the file starts afresh',
  },
  smsCode: {
    variable: 'SMS_CODE',
    value: '123456',
    about: 'the code in every SMS of the local service',
  },
  orderStepSeconds: {
    variable: 'ORDER_STEP_SECONDS',
    value: '60',
    about: 'how fast the orders of the local service move on; a new one waits five steps',
  },
} satisfies Record<string, Setting>

/** What the page reads too. An address without a host belongs to the server itself. */
const pageTable = {
  apiBase: {
    variable: 'API_BASE',
    value: '',
    about: "address of the operator's service; when empty, the local service answers",
  },
  developmentApiBase: {
    variable: 'DEV_API_BASE',
    value: '',
    about: 'the API base at which the data of very old app versions is kept',
  },
  appKey: { variable: 'APP_KEY', value: '5f1c8e02a7d94b36', about: 'application key' },
  appSecret: { variable: 'APP_SECRET', value: 'q7Lk2Vd9Xs', about: 'its signing secret' },
  secondKey: {
    variable: 'SECOND_KEY',
    value: 'b83d60f4127ce95a',
    about: 'application key of the second channel',
  },
  secondSecret: { variable: 'SECOND_SECRET', value: 'Hn4tR8wZ1c', about: 'its signing secret' },
  thirdKey: {
    variable: 'THIRD_KEY',
    value: '2ae7910bd65f48c3',
    about: 'application key of the third channel',
  },
  thirdSecret: { variable: 'THIRD_SECRET', value: 'y5Gm0Jb3Pe', about: 'its signing secret' },
  salt: { variable: 'SALT', value: 'lu!niao#26x', about: 'salt of the proofs in some requests' },
  h5Base: {
    variable: 'H5_BASE',
    value: '/web',
    about: 'address of the agreements, rules and forms',
  },
  siteBase: {
    variable: 'SITE_BASE',
    value: '',
    about: "address of the operator's older pages, below /mobile",
  },
  pictureBase: {
    variable: 'PICTURE_BASE',
    value: '/pictures',
    about: 'address of the pictures that the operator manages',
  },
  downloadPage: {
    variable: 'DOWNLOAD_PAGE',
    value: '/',
    about: "the app's page in an app store, which shares point to",
  },
  packageName: {
    variable: 'PACKAGE_NAME',
    value: 'cn.qingluniao.app',
    about: "the app's name in the app stores of Android",
  },
  storeId: {
    variable: 'STORE_ID',
    value: '1400000000',
    about: "the app's number in the App Store",
  },
  servicePhone: {
    variable: 'SERVICE_PHONE',
    value: '400-000-0000',
    about: 'the number of the customer service',
  },
  serviceChat: {
    variable: 'SERVICE_CHAT',
    value: '/web/chat',
    about: 'address of the online chat with the customer service',
  },
  applianceKey: {
    variable: 'APPLIANCE_KEY',
    value: '5d3b8e07f2a6c941',
    about: 'the application key under which appliances are handed in, …',
  },
  applianceSecret: {
    variable: 'APPLIANCE_SECRET',
    value: 'q7Lm2xTd8V',
    about: '… and the secret that signs its requests',
  },
  wxSourceKey: {
    variable: 'WX_SOURCE_KEY',
    value: '91c4e7b25d08fa36',
    about: 'marks pickups that were booked in the WeChat mini-program, …',
  },
  aliSourceKey: {
    variable: 'ALI_SOURCE_KEY',
    value: 'd27f0a964eb5c183',
    about: '… in the Alipay mini-program, …',
  },
  sfwxSourceKey: {
    variable: 'SFWX_SOURCE_KEY',
    value: '6ab80d3f7c92e415',
    about: "… in the courier's mini-program, …",
  },
  sfappSourceKey: {
    variable: 'SFAPP_SOURCE_KEY',
    value: 'f35e9c1872d640ab',
    about: "… in the courier's own app, …",
  },
  noCourierKey: {
    variable: 'NO_COURIER_KEY',
    value: '08d6b1f4a37e925c',
    about: '… through a partner whose courier stays unnamed, …',
  },
  noModifyKey: {
    variable: 'NO_MODIFY_KEY',
    value: 'c7502e8ad94f1b63',
    about: '… and through one whose pickups the app must not change',
  },
  alipayLink: {
    variable: 'ALIPAY_LINK',
    value: 'alipays://platformapi/startapp',
    about: 'the address that opens the Alipay app',
  },
  antForestApp: {
    variable: 'ANT_FOREST_APP',
    value: '60000002',
    about: 'id of Ant Forest inside Alipay',
  },
  stationApp: {
    variable: 'STATION_APP',
    value: '2021004156382907',
    about: 'id of the mini-program inside Alipay in which drop-off stations are used',
  },
  wateringApp: {
    variable: 'WATERING_APP',
    value: '60000118',
    about: 'id of the mini-program inside Alipay in which people water a tree for a good cause, …',
  },
  wateringActivity: {
    variable: 'WATERING_ACTIVITY',
    value: '2026120',
    about: '… and of the activity there',
  },
  partnerShops: {
    variable: 'PARTNER_SHOPS',
    value: '绿野日用,暖冬服饰',
    about: 'merchants of the mall that are called partners in place of their names',
  },
  miniProgram: {
    variable: 'MINI_PROGRAM',
    value: 'gh_8c51e0a7f3d2',
    about: 'id of the mini-program that shared cards open',
  },
  officialTopic: {
    variable: 'OFFICIAL_TOPIC',
    value: '286',
    about: "the topic of the operator's own posts in the community, …",
  },
  officialAccount: {
    variable: 'OFFICIAL_ACCOUNT',
    value: '6e0b94d1f7a3825c',
    about: '… and the user name that they are written under',
  },
  phoneSystem: {
    variable: 'PHONE_SYSTEM',
    value: 'android',
    about: 'the phone that the browser stands for: `android` or `ios`',
  },
  phoneModel: {
    variable: 'PHONE_MODEL',
    value: 'Mate 60 Pro',
    about: 'its model, where the browser names none',
  },
  phonePosition: {
    variable: 'PHONE_POSITION',
    value: '31.1946,121.4366',
    about: 'its latitude and longitude, where the browser knows none',
  },
  mapTiles: {
    variable: 'MAP_TILES',
    value: '',
    about: 'address of the map, with {z}, {x} and {y}; when empty, the local service draws a town',
  },
  phoneNumber: {
    variable: 'PHONE_NUMBER',
    value: '',
    about: "the phone's own number; given one, the carrier's one-click login is offered",
  },
  phoneApps: {
    variable: 'PHONE_APPS',
    value: 'weixin,sinaweibo',
    about: 'the apps to share with that are installed on the phone',
  },
  privacyAccepted: {
    variable: 'PRIVACY_ACCEPTED',
    value: 'yes',
    about: '`no` asks for the privacy agreement at the first start, as on a new phone',
  },
} satisfies Record<string, Setting>

export const settingsTable = { ...serverTable, ...pageTable }

export type Settings = Record<keyof typeof settingsTable, string>
export type PageSettings = Record<keyof typeof pageTable, string>

/**
 * The settings of this start: the environment's where it has them, else the table's. Paths follow
 * right behind a base, so that loses a slash at its end.
 */
export function readSettings(environment: Record<string, string | undefined>): Settings {
  const names = Object.keys(settingsTable) as (keyof Settings)[]
  return Object.fromEntries(
    names.map((name) => {
      const { variable, value } = settingsTable[name]
      const given = environment[variable] ?? value
      return [name, name.endsWith('Base') ? given.replace(/\/+$/, '') : given]
    }),
  ) as Settings
}

export function pageSettings(settings: Settings): PageSettings {
  const names = Object.keys(pageTable) as (keyof PageSettings)[]
  return Object.fromEntries(names.map((name) => [name, settings[name]])) as PageSettings
}
