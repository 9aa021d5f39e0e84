/*
 * Describes the puzzle pages and others about waste, fraud and green travel.
 */
import type { PageTable } from './types'

/**
 * All three uses of `channelId` occur: `antForest` stores it as `channel`, `nft` doesn't store it,
 * and `nftyuyue`, which says nothing, stores it as `channelId`.
 */
export const eco = {
  nft: { title: '集碎片 拼出惊喜', header: 'own', channelTo: 'none' },
  nftbag: { title: '拼图背包', header: 'own', channelTo: 'none' },
  rub: { title: '', header: 'own', channelTo: 'none' },
  rubsearch: { title: '', header: 'own', channelTo: 'none' },
  rubshow: { title: '', header: 'own', channelTo: 'none' },
  nfttip: { title: '合成攻略', header: 'own', channelTo: 'none' },
  nftyuyue: { title: '回收集碎片', header: 'own' },
  AntiFraudCore: { title: '反诈中心' },
  urlnft: { title: '集碎片 拼出惊喜', header: 'own', channelTo: 'none' },
  antForest: { title: '蚂蚁森林', header: 'own', channelTo: 'channel' },
  lowCarbonTravel: { title: '低碳出行', header: 'own', transparent: 'auto', background: '#1798FF' },
} satisfies PageTable
