import { rewardSettings, weightSettings } from '../rules/rewardSettings'
import type { Endpoints } from './endpoint'
import { needUser } from './users'

export const home: Endpoints = {
  'credit/setting': () => ({
    data: { ...rewardSettings, weight_setting: weightSettings, renew_setting: '' },
  }),
  'gonggao/': () => ({ iosentryswitch: '1' }),
  'internalmessage/news': (call) => ({ data: { news_all_count: needUser(call).messages } }),
  'brand/brandlist': (call) => ({ welfarecounts: needUser(call).benefits }),

  // counted by the operator; here it is enough to take them
  'recorddau/': () => ({}),
  'point/point': () => ({}),
  'brand/show': () => ({}),
  'ad/click': () => ({}),
}
