/*
 * Describes the booking pages of single campaigns; all but `redyuyue` draw their own header.
 */
import type { PageTable } from './types'

/**
 * Five entries share the title 预约上门回收, so only the key tells them apart. Case counts: the route to
 * `PearlYuyue` needs both capitals.
 */
export const campaigns = {
  mallyuyue: { title: '鹭鸟优品-衣旧换新', header: 'own', background: '#EB4956' },
  redyuyue: { title: '预约领红包' },
  staryuyue: {
    title: '衣物预约',
    header: 'own',
    transparent: 'auto',
    background: '#EB4956',
    channelTo: 'none',
  },
  strayyuyue: { title: '预约回收', header: 'own', transparent: 'always', channelTo: 'none' },
  fufeiyuyue: { title: '预约上门回收', header: 'own', transparent: 'auto', background: '#EB4956' },
  huanqianYuyue: {
    title: '预约上门回收',
    header: 'own',
    transparent: 'auto',
    background: '#EB4956',
  },
  huanaixinYuyue: {
    title: '预约上门回收',
    header: 'own',
    transparent: 'auto',
    background: '#085044',
  },
  PearlYuyue: { title: '预约上门回收', header: 'own', transparent: 'auto' },
  bookYuyues: { title: '预约上门回收', header: 'own', transparent: 'auto' },
} satisfies PageTable
