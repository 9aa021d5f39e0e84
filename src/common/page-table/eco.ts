import type { PageTable } from './types'

export const eco = {
  nft: { title: '集碎片 拼出惊喜', header: 'own' },
  nftbag: { title: '拼图背包', header: 'own' },
  rub: { title: '', header: 'own' },
  rubsearch: { title: '', header: 'own' },
  rubshow: { title: '', header: 'own' },
  nfttip: { title: '合成攻略', header: 'own' },
  nftyuyue: { title: '回收集碎片', header: 'own' },
  AntiFraudCore: { title: '反诈中心' },
  urlnft: { title: '集碎片 拼出惊喜', header: 'own' },
  antForest: { title: '蚂蚁森林', header: 'own' },
  lowCarbonTravel: { title: '低碳出行', header: 'own', transparent: 'auto', background: '#1798FF' },
} satisfies PageTable
