import type { RewardKind } from './orders'

/** What a region pays for a kilogram of clothes. */
export interface RegionalPrices {
  /** in coins */
  lnb?: number
  /** in yuan */
  price?: number
  /** in charity hearts */
  heart?: number
}

/** The coins that a user's first order brings on top, when it is paid in coins. */
export const firstOrderCoins = 200

/** A good cause that a pickup can support in place of earning coins or cash. */
export interface Charity {
  kind: RewardKind
  name: string
  /** what is donated */
  gift: string
  effect: string
  /** below the picture base */
  picture: string
  /** its project at the service: students, stray animals, books, supplies for children */
  project: 'zzs' | 'lldw' | 'lnss' | 'axzl'
  /** the same four, as the service names their numbers of supporters */
  counter: 'zhenzhu' | 'animal' | 'sell' | 'axzl'
}

const folder = 'image/ali/yuyue/5270yuyue'

/** In the order of their display. */
export const charities: Charity[] = [
  {
    kind: 'fixed_crowd',
    name: '珍珠生',
    gift: '学费',
    effect: '改变贫困生一生',
    picture: `${folder}/zzs_logo.png`,
    project: 'zzs',
    counter: 'zhenzhu',
  },
  {
    kind: 'fixed_animal',
    name: '喵汪援助',
    gift: '粮',
    effect: '守护Ta们的生命',
    picture: `${folder}/lldw_logo.png`,
    project: 'lldw',
    counter: 'animal',
  },
  {
    kind: 'fixed_sell',
    name: '鹭鸟书社',
    gift: '书',
    effect: '共筑知识桥梁',
    picture: `${folder}/ss_logo.png`,
    project: 'lnss',
    counter: 'sell',
  },
  {
    kind: 'fixed_axzl',
    name: 'ruze',
    gift: '物资',
    effect: '改善孩子生活',
    picture: `${folder}/axzl_logo.png`,
    project: 'axzl',
    counter: 'axzl',
  },
]

/** How many people support each charity, by the name of its counter. */
export type CharityCounts = Partial<Record<Charity['counter'], number | string>>

/** All but the students' charity had 200,000 supporters before they were counted. */
export function supporters({ kind, counter }: Charity, counts?: CharityCounts): number {
  return Number(counts?.[counter] ?? 0) + (kind === 'fixed_crowd' ? 0 : 200_000)
}

/** What a booking says about its reward. */
export function rewardValues(kind: RewardKind | '') {
  const isPaidInCoins = kind === 'fixed_crowd' || kind === 'fixed_sell'
  return {
    fixed_type: kind,
    /** whether the donation is counted in coins and not in hearts */
    gongyi_heart_to_credit: isPaidInCoins ? '1' : '0',
    fixed_content: kind === 'fixed_animal' ? '让流浪动物吃饱饭' : '',
  }
}
