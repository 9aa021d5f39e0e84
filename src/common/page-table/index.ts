import { account } from './account'
import { achievements } from './achievements'
import { booking } from './booking'
import { books } from './books'
import { campaigns } from './campaigns'
import { charity } from './charity'
import { community } from './community'
import { eco } from './eco'
import { help } from './help'
import { home } from './home'
import { mall } from './mall'
import { membership } from './membership'
import { messages } from './messages'
import { pets } from './pets'
import { records } from './records'
import { referral } from './referral'
import { rewards } from './rewards'
import { trade } from './trade'
import type { PageEntry } from './types'
import { wallet } from './wallet'

/** Every page that the app can open. */
const pages = {
  ...home,
  ...help,
  ...messages,
  ...achievements,
  ...account,
  ...booking,
  ...records,
  ...campaigns,
  ...books,
  ...trade,
  ...mall,
  ...rewards,
  ...wallet,
  ...referral,
  ...membership,
  ...community,
  ...charity,
  ...pets,
  ...eco,
}

type PageName = keyof typeof pages
/** The address of a page of the table: "/pages/NAME/NAME", the same name twice. */
export type Route = { [Name in PageName]: `/pages/${Name}/${Name}` }[PageName]

export interface Tab {
  pagePath: string
  iconPath: string
  selectedIconPath: string
  text: string
}

const icons = 'static/image/icon'

/** The four tabs. The first one is the page that the app opens with. */
export const tabs: Tab[] = [
  {
    pagePath: 'pages/index/index',
    iconPath: `${icons}/home1.png`,
    selectedIconPath: `${icons}/home.png`,
    text: '首页',
  },
  {
    pagePath: 'pages/quanzi/quanzi',
    iconPath: `${icons}/club1.png`,
    selectedIconPath: `${icons}/club.png`,
    text: '交流',
  },
  {
    pagePath: 'pages/jilu/jilu',
    iconPath: `${icons}/jilu1.png`,
    selectedIconPath: `${icons}/jilu.png`,
    text: '记录',
  },
  {
    pagePath: 'pages/my/my',
    iconPath: `${icons}/my1.png`,
    selectedIconPath: `${icons}/my.png`,
    text: '我的',
  },
]

/** What a page gets that names no title of its own. */
export const appTitle = '青鹭鸟旧衣服回收'

/** The table's entry of a route, as text from anywhere; none when it is no page of the app. */
export function pageEntry(route: string): PageEntry | undefined {
  const name = pageName(route)
  return Object.hasOwn(pages, name) ? pages[name as PageName] : undefined
}

/** The NAME of "/pages/NAME/NAME"; empty for any other text. */
export function pageName(route: string): string {
  return /^\/pages\/(\w+)\/\1$/.exec(route)?.[1] ?? ''
}

export function isTab(route: string): boolean {
  return tabs.some(({ pagePath }) => `/${pagePath}` === route)
}
