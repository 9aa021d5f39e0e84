import type { PageTable } from './types'

export const referral = {
  share: { title: '我的邀请码' },
  Epindex: { title: '鹭鸟长中心', header: 'own', transparent: 'auto', background: '#4366FF' },
  EpgoldExchange: { title: '环保金兑换' },
  Epinvite: { title: '邀请列表' },
  poster: { title: '分享海报', window: '#4a4544' },
  EpIntroduction: { title: '鹭鸟长攻略', window: '#e8eeff' },
  EplnzDetail: { title: '鹭鸟长明细' },
  Epporncode: { title: '我的邀请码' },
  recommend: { title: '', header: 'own' },
  recommendProgress: { title: '', header: 'own' },
  lnzCome: { title: '鹭鸟长招募' },
  hhrCenter: { title: '合伙人中心', header: 'own' },
  hhrList: { title: '邀请成员', header: 'own' },
  hhrListAll: { title: '订单明细' },
  hhrlistShow: { title: '订单明细', header: 'own', transparent: 'auto', background: '#EB4956' },
  hhrds: { title: '合伙人导师', window: '#fff1e8' },
  hhrMaterials: { title: '推广素材' },
} satisfies PageTable
