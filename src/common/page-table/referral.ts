/*
 * Describes the pages for invitations, for the 鹭鸟长 programme and for partners.
 */
import type { PageTable } from './types'

/**
 * Routes must repeat a key exactly, and the spelling isn't uniform: `hhrListAll` has a capital L,
 * `hhrlistShow` a small one. A route in the wrong case finds no entry, because `pageEntry` looks
 * for the exact name.
 */
export const referral = {
  share: { title: '我的邀请码' },
  Epindex: { title: '鹭鸟长中心', header: 'own', transparent: 'auto', background: '#4366FF' },
  EpgoldExchange: { title: '环保金兑换', channelTo: 'none' },
  Epinvite: { title: '邀请列表' },
  poster: { title: '分享海报', window: '#4a4544' },
  EpIntroduction: { title: '鹭鸟长攻略', window: '#e8eeff', channelTo: 'none' },
  EplnzDetail: { title: '鹭鸟长明细' },
  Epporncode: { title: '我的邀请码' },
  recommend: { title: '', header: 'own', channelTo: 'none' },
  recommendProgress: { title: '', header: 'own', channelTo: 'none' },
  lnzCome: { title: '鹭鸟长招募', channelTo: 'none' },
  hhrCenter: { title: '合伙人中心', header: 'own', channelTo: 'none' },
  hhrList: { title: '邀请成员', header: 'own', channelTo: 'none' },
  hhrListAll: { title: '订单明细', channelTo: 'none' },
  hhrlistShow: {
    title: '订单明细',
    header: 'own',
    transparent: 'auto',
    background: '#EB4956',
    channelTo: 'none',
  },
  hhrds: { title: '合伙人导师', window: '#fff1e8', channelTo: 'none' },
  hhrMaterials: { title: '推广素材', channelTo: 'none' },
} satisfies PageTable
