import type { Endpoints } from './endpoint'
import { needUser } from './users'

const rewardSettings = {
  clothes_base_credit: 10,
  books_base_credit: 1,
  clothes_base_heart: 4,
  books_base_heart: 2,
  books_base_alipoint: 50,
  clothes_base_energy: 158,
  award_price: 0.5,
  gray: 0,
  weight_setting: {
    weight_setting5_10: { min: 0.28, max: 8.88 },
    weight_setting10_20: { min: 0.8, max: 18.88 },
    weight_setting20_30: { min: 1.2, max: 28.88 },
    weight_setting30_100: { min: 1.5, max: 38.88 },
    weight_setting100: { min: 1.88, max: 88.88 },
  },
  renew_setting: '',
}

export const home: Endpoints = {
  'credit/setting': () => ({ data: rewardSettings }),
  'gonggao/': () => ({ iosentryswitch: '1' }),
  'internalmessage/news': (call) => ({ data: { news_all_count: needUser(call).messages } }),
  'brand/brandlist': (call) => ({ welfarecounts: needUser(call).benefits }),

  // counted by the operator; here it is enough to take them
  'recorddau/': () => ({}),
  'point/point': () => ({}),
  'brand/show': () => ({}),
  'ad/click': () => ({}),
}
