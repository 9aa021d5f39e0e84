/*
 * Describes the pages for booking a pickup, its addresses and its rules.
 */
import type { PageTable } from './types'

/**
 * A key is both halves of its route: `/pages/qr/qr` gives `qr`, and `pageEntry` returns that
 * entry.
 */
export const booking = {
  yuyue: { title: '在线预约', header: 'own', transparent: 'auto', background: '#EB4956' },
  areaList: { title: '地址管理' },
  addarea: { title: '添加地址' },
  qr: {
    title: '预约成功',
    header: 'own',
    transparent: 'auto',
    background: '#EB4956',
    channelTo: 'none',
  },
  newyuyue: { title: '预约换新', channelTo: 'none' },
  yuyuegift: {
    title: '福利规则',
    header: 'own',
    transparent: 'auto',
    background: '#EB4956',
    channelTo: 'none',
  },
  recycleRule: { title: '回收有礼规则说明', channelTo: 'none' },
} satisfies PageTable
