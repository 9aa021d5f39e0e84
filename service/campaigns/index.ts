import type { Area } from '../area'
import { renewals } from './renewals'

export const campaigns: Area = {
  endpoints: renewals,
  tiles: {
    across: [
      { aid: '2011', picture: 'home/season.png', url: '/pages/huanqianYuyue/huanqianYuyue' },
      { aid: '2012', picture: 'home/books.png', url: '/pages/bookyuyue/bookyuyue' },
    ],
  },
}
