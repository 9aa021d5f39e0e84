import { charities } from '@rules/rewards'
import type { Route } from '@/common/page-table'
import { picture } from '@/platform/settings'
import type { RewardRow } from './reward-row.vue'

/** Coins; whatever raises their number is a badge. Pages add the figures. */
export function coins(badges: string[]): RewardRow {
  const name = badges.length ? 'qr/new/qr_lnbadd' : 'qiandao/heronIcon'
  return { picture: picture(`image/ali/${name}.png`), label: '鹭鸟币', badges }
}

export const doubled = '单价x2'
export const firstOrder = '首单+200'

const projects = {
  fixed_crowd: { name: 'roro', route: '/pages/PearlPlanIndex/PearlPlanIndex' },
  fixed_animal: { name: 'zavidi', route: '/pages/stray/stray' },
  fixed_sell: { name: '鹭鸟书社', route: '/pages/book/book' },
  fixed_axzl: { name: 'ruze', route: '/pages/crowd/crowd' },
} satisfies Record<string, { name: string; route: Route }>

/** A donation to a good cause, in coins unless the page says otherwise. */
export function donation(kind: keyof typeof projects, name = projects[kind].name): RewardRow {
  const charity = charities.find((one) => one.kind === kind)!
  return {
    picture: picture(charity.picture),
    label: '捐赠鹭鸟币',
    note: `以您之名捐给公益项目: ${name}`,
    link: { route: projects[kind].route },
  }
}
