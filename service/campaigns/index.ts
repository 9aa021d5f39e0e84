/*
 * Joins the campaigns' endpoints, pictures, advertisements and home tiles into one area.
 */
import type { Area } from '../area'
import { animalList } from './animals'
import { drawings } from './drawings'
import { renewals } from './renewals'
import { courierReach } from './teams'

/**
 * If two of the spread endpoint maps shared a name, the later one would silently win, so names
 * must differ between them.
 */
export const campaigns: Area = {
  endpoints: { ...renewals, ...courierReach, ...animalList },
  drawings,
  advertisements: {
    /** over the gifts for old clothes */
    78: [
      { aid: '781', picture: 'ad/renewalHead.png', introduce: 'navt', url: '/pages/yuyue/yuyue' },
    ],
  },
  tiles: {
    across: [
      { aid: '2011', picture: 'home/season.png', url: '/pages/huanqianYuyue/huanqianYuyue' },
      { aid: '2012', picture: 'home/books.png', url: '/pages/bookyuyue/bookyuyue' },
    ],
  },
}
