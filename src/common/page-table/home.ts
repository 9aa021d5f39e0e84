/*
 * Describes the opening page and the personal page, both also tabs in `index.ts`.
 */
import type { PageTable } from './types'

export const home = {
  index: { title: '青鹭鸟-旧衣服回收', header: 'own', background: '#EB4956', channelTo: 'none' },
  my: {
    title: '个人中心',
    header: 'own',
    transparent: 'auto',
    background: '#EB4956',
    channelTo: 'channel',
  },
} satisfies PageTable
