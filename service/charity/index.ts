/*
 * Joins the parts of the charity area into one object: endpoints, drawings, advertisements, sample
 * ledger entries and messages. It also passes on two hooks: settle, which brings the gifts up to
 * the current day, and onPayout, which turns a pickup's reward into a gift.
 */
import type { Area } from '../area'
import { articlePages } from './articles'
import { drawings } from './drawings'
import { bookPickup, giftEntries, settleGifts } from './gifts'
import { charityHub } from './hub'
import { teamComments } from './island/comments'
import { cooperation } from './island/cooperation'
import { islandDrawings } from './island/drawings'
import { teamPages } from './island/teamPages'
import { studentPlan } from './plan'
import { bookClub, crowdHelp } from './projects'

/** The causes that a pickup can support in place of its reward. */
const families = { fixed_crowd: 'zz', fixed_sell: 'sell', fixed_axzl: 'crowd' } as const

/**
 * The endpoints are spread into one object, so a name used by two groups would leave only the
 * later one.
 */
export const charity: Area = {
  endpoints: {
    ...studentPlan,
    ...bookClub,
    ...crowdHelp,
    ...charityHub,
    ...articlePages,
    ...teamPages,
    ...teamComments,
    ...cooperation,
  },
  drawings: { ...drawings, ...islandDrawings },
  advertisements: {
    /** over the offers to work together */
    81: [
      { aid: '811', picture: 'ad/partner.png', introduce: 'navt', url: '/pages/donate/donate' },
      {
        aid: '812',
        picture: 'charity/pearl-31.png',
        introduce: 'navt',
        url: '/pages/Pearlindex/Pearlindex',
      },
    ],
  },
  entries: giftEntries,
  settle: settleGifts,
  messages: {
    luniao: [
      [
        5,
        true,
        {
          type: '2',
          title: '把暖气送进三间教室',
          subhead: '海拔3200米的教学点，今年冬天孩子们不用再戴着手套写字。',
          thumb: 'message/classroom.png',
          content: '<p>我们自费做的事，都写在这里。</p>',
          app_url: '/pages/donate/donate',
        },
      ],
      [
        52,
        true,
        {
          type: '2',
          title: '一次资助，一学期的安心',
          subhead: '选一个项目，捐出固定数量的爱心。',
          thumb: 'message/student.png',
          content: '<p>选一个项目，就有一位学生得到一份生活补贴。</p>',
          app_url: '/pages/Pearlindex/Pearlindex',
        },
      ],
    ],
  },
  onPayout(order, user, call) {
    // A type that is not in the table gives undefined, and the order books no gift. fixed_sell
    // leads to sell, where sell-9 is the first running cause.
    const family = families[order.fixed_type as keyof typeof families]
    // The order must have its earnings by now; an amount of 0 books nothing.
    if (family) bookPickup(call, user, family, order.earned!.gift)
  },
}
