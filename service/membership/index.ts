/*
 * Joins the parts of the membership into the one Area that it exports: endpoints, drawings, the
 * profile's fields, hooks for visits and entries, and a message and advertisements. Its settle
 * step first moves the sample account's birthday to today and then settles the top-ups. The
 * message below goes to that same account, rareUser, so its birthday greeting agrees with the gift
 * that can be claimed.
 */
import type { Area } from '../area'
import type { Call } from '../core/endpoint'
import { rareUser } from '../ledger/rareOrders'
import { benefits, celebrate } from './benefits'
import { drawings } from './drawings'
import { memberInfo } from './member'
import { countVisit, growthSamples, tasks } from './tasks'
import { settleTopUps, topUpOrders } from './topUps'

/**
 * On equal endpoint names the later spread wins: topUpOrders over tasks, and tasks over benefits.
 */
export const membership: Area = {
  endpoints: { ...benefits, ...tasks, ...topUpOrders },
  drawings,
  settle(call: Call) {
    celebrate(call)
    settleTopUps(call)
  },
  userInfo: memberInfo,
  onPoint: countVisit,
  entries: growthSamples,
  messages: {
    [rareUser]: [
      [
        2,
        false,
        {
          type: '2',
          title: '生日快乐，礼物在等您',
          subhead: '今天打开会员权益，生日礼自动到账。',
          thumb: 'message/birthday.png',
          content: '<p>今天打开会员权益，生日礼自动到账。</p>',
          app_url: '/pages/vipBenefitse/vipBenefitse?come=1',
        },
      ],
    ],
  },
  advertisements: {
    /** below the levels, … */
    98: [
      { aid: '981', picture: 'ad/topUp.png', introduce: 'navt', url: '/pages/phonePay/phonePay' },
    ],
    /** … the two top-ups, and their ends */
    74: [
      {
        aid: '741',
        picture: 'ad/renewals.png',
        introduce: 'navt',
        url: '/pages/mallyuyue/mallyuyue',
      },
    ],
    84: [
      {
        aid: '841',
        picture: 'ad/renewals.png',
        introduce: 'navt',
        url: '/pages/mallyuyue/mallyuyue',
      },
    ],
    75: [
      {
        aid: '751',
        picture: 'ad/levels.png',
        introduce: 'navt',
        url: '/pages/vipBenefitse/vipBenefitse',
      },
    ],
  },
}
