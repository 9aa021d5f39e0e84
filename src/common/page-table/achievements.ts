/*
 * Dresses the two achievement pages, which both draw their own header on near-black.
 */
import type { PageTable } from './types'

export const achievements = {
  myzs: { title: '我的成就', header: 'own', transparent: 'auto', background: '#01010E' },
  myzsDetail: {
    title: '',
    header: 'own',
    transparent: 'auto',
    background: '#01010E',
    channelTo: 'none',
  },
} satisfies PageTable
