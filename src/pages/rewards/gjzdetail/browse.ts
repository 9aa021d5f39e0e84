import type { Route } from '@/common/page-table'
import { open } from '@/common/routes'
import { emit } from '@/platform/events'
import { switchTab } from '@/platform/pages'

/** The pages that are browsed for an odds card, as the service names them. */
const hosts: Record<string, Route> = {
  animal: '/pages/stray/stray',
  sell: '/pages/book/book',
  zz: '/pages/PearlPlanIndex/PearlPlanIndex',
  crowd: '/pages/crowd/crowd',
  star: '/pages/star/star',
  lnyp: '/pages/mall/mall',
  qiandao: '/pages/qiandao/qiandao',
  adopt: '/pages/cloudPet/cloudPet',
  jgg: '/pages/draw/draw',
  chengjiu: '/pages/myzs/myzs',
  vip: '/pages/vipBenefitse/vipBenefitse',
}

/** Opens the page that counts the seconds for a period. The community is a tab, and is told of it. */
export async function browse(host: string, browseId: string): Promise<void> {
  if (Object.hasOwn(hosts, host)) return open(hosts[host], { browseId })
  if (host !== 'shequn') return undefined
  await switchTab('/pages/quanzi/quanzi')
  setTimeout(() => emit('browseShequn', browseId), 100)
  return undefined
}
